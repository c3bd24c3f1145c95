#include "bike/bounce_impulse_corrector.h"

namespace game {

using engine::Time;

void BounceImpulseCorrector::LeaveAlone(float seconds) {
  _aloneUntil = Time::Now() + seconds;
}

void BounceImpulseCorrector::OnUpdate() {
  const float now = body->velocity.y;
  if (Time::Now() >= _aloneUntil && std::abs(now) - std::abs(_previous) > bounceLimit)
    body->velocity.y = 0;
  _previous = body->velocity.y;
}

void BounceImpulseCorrectorController::OnCollisionEnter(const engine::Collision& collision) {
  if (const auto corrector = collision.object.Get<BounceImpulseCorrector>())
    corrector->LeaveAlone(duration);
}

}  // namespace game
