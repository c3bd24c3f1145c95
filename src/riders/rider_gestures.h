// Small gestures of the player's rider. The rider looks at cars that are very close, and raises a
// fist after every three near misses in a row. Gestures do not affect the ride.
#pragma once
#include "bike/trick_chains.h"
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"

namespace game {

class IRoadTraffic;

class RiderGestures : public engine::Component {
 public:
  // --- set by the template
  engine::Animation<"Fist", "Look"> animator;
  engine::Ref<NearMissChain> nearMisses;
  float closeBy = 1.5f;  // m from the rider to the car's side; the rider looks at nearer cars

  void Constructor(const IRoadTraffic& traffic) { _traffic = &traffic; }

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  /// Returns the side of a very close car: -1 left, 1 right, 0 if no car is close.
  float SideOfCloseCar() const;
  void OnNearMiss();

  const IRoadTraffic* _traffic = nullptr;
  // `_side`: side of the last close car. `_timeLeft`: s for which the rider still looks at it.
  float _side = 0, _timeLeft = 0;
  float _look = 0;  // -1 looks left, 1 looks right
};

}  // namespace game
