// Small gestures of the player's rider: looks at cars that are very close, and raises a fist after
// every three near misses in a row. They do not affect the ride.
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
  float closeBy = 1.5f;  // metres between the rider and the car's side

  void Constructor(const IRoadTraffic& traffic) { _traffic = &traffic; }

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  /// Returns -1 for a car on the left, 1 for the right, 0 for none.
  float SideOfCloseCar() const;
  void OnNearMiss();

  const IRoadTraffic* _traffic = nullptr;
  float _side = 0, _timeLeft = 0;  // side of the last car; s left to look there
  float _look = 0;                 // -1 left, 1 right
};

}  // namespace game
