// Decides how a bike rides. PlayerHand follows the player's input, RivalMind is the AI of a rival.
//
// CarControl and CarSteer call the functions below, in this order, and do what they return. This
// works the same for the player and for rivals.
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
  /// Returns the throttle: 0 is closed, 1 is fully open.
  virtual float Throttle() = 0;
  /// Returns the x to which the rider steers.
  virtual float Place();
  /// True in a frame in which the rider opens or closes the throttle. The bike then leans to the
  /// side for a moment.
  virtual bool ThrottleChanges() const { return false; }
  /// Returns `x`, or a safer x if cars are near `x`.
  virtual float AvoidCars(float x) { return x; }

  // --- asked by the bike each physics step
  /// Called before the engine pushes the bike. Also called while the bike lies on the road.
  virtual void BeforeDrive() {}
  /// Returns a factor by which the engine's force is multiplied.
  virtual float Power() { return 1; }
  /// Returns the distance that the bike keeps to the next car ahead, as a multiple of
  /// CarSteer::safe_distance. If that car is nearer and the throttle is closed, the bike brakes.
  virtual float SafeDistanceFactor() = 0;
  bool Brakes() const { return _brakes; }

  // --- set by other code
  /// Starts or ends braking.
  void SetBrakes(bool areOn) { _brakes = areOn; }
  /// True if the rider may open the throttle before the start, during the duel.
  bool mayRev = false;

  // --- about the rider
  virtual bool IsPlayer() const = 0;
  virtual float Skill() const { return 1; }
  /// Returns the player's bike if the rider is a rival. Returns none for the player.
  virtual engine::Ref<CarControl> PlayerBike() const { return nullptr; }

 private:
  bool _brakes = false;
};

}  // namespace game
