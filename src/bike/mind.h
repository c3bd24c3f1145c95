// Decides how a bike rides. PlayerHand does it for the player, RivalMind for a rival.
//
// CarControl and CarSteer ask the mind the questions below, in this order, and obey. They work the
// same for everybody.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class CarSteer;

class Mind : public engine::Component {
 public:
  /// Gives this mind control of the bike.
  void TakeOver(CarControl& bike);
  engine::Ref<CarControl> control;
  engine::Ref<CarSteer> steer;

  // --- asked by the bike each frame
  /// 0 rolls, 1 is full throttle.
  virtual float Throttle() = 0;
  /// The x where the rider wants to be.
  virtual float Place();
  /// True in a frame in which the rider opens or closes the throttle. The bike then briefly leans
  /// the other way.
  virtual bool ThrottleChanges() const { return false; }
  /// Returns a safer x than `x` if the rider sees cars there.
  virtual float AvoidCars(float x) { return x; }

  // --- asked by the bike each physics step
  /// Called before the engine pushes, and also while the bike lies on the road.
  virtual void BeforeDrive() {}
  /// Factor of the engine's force.
  virtual float Power() { return 1; }
  /// Factor of the safe distance at which a rolling bike brakes for a car.
  virtual float SafeDistanceFactor() = 0;
  bool Brakes() const { return _brakes; }

  // --- set by others
  /// Brakes until it is called with false.
  void SetBrakes(bool areOn) { _brakes = areOn; }
  /// Lets the rider open the throttle before the start, during the duel.
  bool mayRev = false;

  // --- who rides
  virtual bool IsPlayer() const = 0;
  virtual float Skill() const { return 1; }
  /// The player's bike, for a rival. None for the player.
  virtual engine::Ref<CarControl> PlayerBike() const { return nullptr; }

 private:
  bool _brakes = false;
};

}  // namespace game
