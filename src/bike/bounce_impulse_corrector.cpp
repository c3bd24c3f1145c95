#include "bike/bounce_impulse_corrector.h"

#include "bike/car_control.h"
#include "bike/moto_death.h"
#include "traffic/car_enemy.h"

namespace game {

using engine::Time;

void BounceImpulseCorrector::LeaveAlone(float seconds) {
  _aloneUntil = Time::Now() + seconds;
}

void BounceImpulseCorrector::OnStart() {
  collisionObserver->ColliderEnter.Add(this, &BounceImpulseCorrector::Touched);
}

/// Limits the upward speed for a moment after the bike touches a car or another bike. The touch
/// presses the bike into the road. Without the limit, the road would throw the bike over trucks and
/// lamps.
void BounceImpulseCorrector::Touched(const engine::Collision& collision) {
  const auto car = collision.object.GetInParents<CarEnemy>();
  if ((car && !car->IsRampCar()) || collision.object.GetInParents<CarControl>())
    _touchedUntil = Time::Now() + afterTouch;
}

void BounceImpulseCorrector::OnPhysicsStep() {
  if (death->IsDied()) return;
  float& upwardSpeed = body->velocity.y;
  const double now = Time::Now();
  if (now >= _touchedUntil)
    _speedBeforeTouch = upwardSpeed;
  else
    upwardSpeed = std::min(upwardSpeed, std::max(_speedBeforeTouch, 0.f) + touchLimit);
  StayUnderCeiling();
}

/// Stops the bike from rising through a ceiling.
void BounceImpulseCorrector::StayUnderCeiling() {
  constexpr float SecondsAhead = 0.1f;  // looks for ceilings that the bike reaches in this time
  float& upwardSpeed = body->velocity.y;
  if (upwardSpeed <= 0) return;
  const auto ceiling =
      _physics->Raycast(body->Position(), engine::Up, headroom + upwardSpeed * SecondsAhead,
                        engine::LayerBit(Layer::Ceilings));
  if (ceiling) upwardSpeed = 0;
}

void BounceImpulseCorrector::OnUpdate() {
  const float upwardSpeed = body->velocity.y;
  if (Time::Now() >= _aloneUntil && std::abs(upwardSpeed) - std::abs(_previousSpeed) > bounceLimit)
    body->velocity.y = 0;
  _previousSpeed = body->velocity.y;
}

void BounceImpulseCorrectorController::OnCollisionEnter(const engine::Collision& collision) {
  if (!car->IsRampCar()) return;
  if (const auto corrector = collision.object.Get<BounceImpulseCorrector>())
    corrector->LeaveAlone(duration);
}

}  // namespace game
