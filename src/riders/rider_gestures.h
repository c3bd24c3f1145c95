// What the player's rider does besides riding: he looks at a car that he passes within an arm's
// length, and raises a fist after three near misses in a row. Only to be seen.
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
  float closeBy = 1.5f;  // m between him and the car's side

  void Constructor(const IRoadTraffic& traffic) { _traffic = &traffic; }

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  /// -1: on his left; 0: there is none.
  float SideOfCloseCar() const;
  void OnNearMiss();

  const IRoadTraffic* _traffic = nullptr;
  float _side = 0, _timeLeft = 0;  // the last one, and s that he still looks there
  float _look = 0;                 // -1 left, 1 right
};

}  // namespace game
