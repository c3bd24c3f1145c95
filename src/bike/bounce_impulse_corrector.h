// Takes out sudden leaps: a contact that throws a bike up within one frame is none that a player
// understands. Landings are left alone.
#pragma once
#include "bike/touch_observers.h"
#include "engine/scene/scene.h"

namespace game {

class BounceImpulseCorrector : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::RigidBody> body;
  float bounceLimit = 25;  // m/s that the vertical speed may grow in a frame

  /// Leaps are wanted for a while: ramps and springboards ask for it.
  void LeaveAlone(float seconds);

 protected:
  void OnUpdate() override;

 private:
  float _previous = 0;  // m/s up, a frame ago
  double _aloneUntil = -1;
};

/// On things of the road that may throw a bike.
class BounceImpulseCorrectorController : public engine::Component, public engine::TouchListener {
 public:
  float duration = 2;  // s

  void OnCollisionEnter(const engine::Collision& collision) override;
};

}  // namespace game
