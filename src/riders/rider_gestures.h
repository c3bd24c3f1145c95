// Small gestures of the player's rider: a look at cars that are very close, and a raised fist after
// every three near misses in a row. They do not change the ride.
#pragma once
#include "bike/trick_chains.h"
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"

namespace game {

class RoadTrafficService;

class RiderGestures : public engine::Component {
 public:
  // --- set by the template
  engine::Animation<"Fist", "Look"> animator;
  engine::Ref<NearMissChain> nearMisses;
  float closeBy = 1.5f;  // the rider looks at cars whose side is less than this many metres away

  void Constructor(const RoadTrafficService& traffic) { _traffic = &traffic; }

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  /// Returns the side on which a car is very close: -1 is left, 1 is right. Returns 0 if there is
  /// none.
  float SideOfCloseCar() const;
  void OnNearMiss();

  const RoadTrafficService* _traffic = nullptr;
  // Side of the last close car, and seconds for which the rider still looks at it.
  float _side = 0, _timeLeft = 0;
  float _look = 0;  // where the head is turned: -1 is left, 1 is right
};

}  // namespace game
