// Who decides how a bike rides: the player's hand (PlayerHand) or the head of a rival (RivalMind).
//
// The bike itself, CarControl and CarSteer, is a machine. It asks its mind in the order below, does
// what it is told, and does not know whose it is.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class CarSteer;

class Mind : public engine::Component {
 public:
  /// From now on this bike obeys him.
  void TakeOver(CarControl& bike);
  engine::Ref<CarControl> control;
  engine::Ref<CarSteer> steer;

  // --- what the bike asks each frame
  /// 0 lets it roll, 1 is full throttle.
  virtual float Throttle() = 0;
  /// Where he wants to ride across the road, x.
  virtual float Place();
  /// He takes or leaves the throttle in this frame: it tips the bike the other way for a moment.
  virtual bool Tips() const { return false; }
  /// Something draws him to `x`: whoever sees the cars there says where he goes instead.
  virtual float WayThrough(float x) { return x; }

  // --- what it asks in each physics step
  /// Also while the bike lies on the road.
  virtual void BeforeDrive() {}
  /// How much harder the engine pushes.
  virtual float Power() { return 1; }
  /// How many safe distances ahead of a car a rolling bike brakes.
  virtual float Care() = 0;
  bool Brakes() const { return _brakes; }

  // --- what others do
  /// Until it is taken back.
  void SetBrakes(bool areOn) { _brakes = areOn; }
  /// Before the start nobody rides; the duel lets him turn the throttle all the same.
  bool mayRev = false;

  // --- who he is
  virtual bool IsPlayer() const = 0;
  virtual float Skill() const { return 1; }
  /// Whom a rival rides against; the player has nobody.
  virtual engine::Ref<CarControl> PlayerBike() const { return nullptr; }

 private:
  bool _brakes = false;
};

}  // namespace game
