#include "bike/moto_jump.h"

#include "bike/car_control.h"
#include "bike/nitro.h"
#include "traffic/car_enemy.h"

namespace game {

using engine::Lerp;
using engine::random;
using engine::Time;

namespace {
constexpr float FlightHeight = 1;  // a lower flight counts as a bump, not as a jump, m
}

void MotoJumpController::Constructor(engine::Physics& physics,
                                     legacy::FirebaseParameters& parameters) {
  _physics = &physics;
  _parameters = &parameters;
}

void MotoJumpController::OnCreated() {
  colliderObject->SetActive(false);
}

float MotoJumpController::GetRealYPos() const {
  constexpr float ProbeLength = 50;  // the ray looks for the road up to this many metres down
  // The ray that looks for the road starts this many metres above the bike's origin, which may be
  // as low as the road.
  constexpr float ProbeHeight = 0.5f;
  const auto ground = _physics->Raycast(transform.Position() + engine::Up * ProbeHeight,
                                        -engine::Up, ProbeLength, levelMask);
  return ground ? ground->distance - ProbeHeight : -1;
}

void MotoJumpController::OnUpdate() {
  if (_isFlying || control->wheelGrounded || GetRealYPos() <= FlightHeight) return;
  _isFlying = true;
  _flightTime = 0;
  colliderObject->SetActive(true);
}

void MotoJumpController::OnPhysicsStep() {
  if (!_isFlying) return;
  if (control->wheelGrounded)
    Land();
  else
    Fly();
}

void MotoJumpController::Fly() {
  constexpr float SinkSpeed = -2.5f;  // vertical speed of a flying bike while nitro burns, m/s
  constexpr float SinkRate = 2.5f;    // how fast the bike reaches `SinkSpeed`, 1/s
  // How fast a flying bike loses its speed to the side, 1/s. The longer the flight, the faster.
  constexpr float StraightenRate = 5;
  const bool hasNitro = nitro->IsActive();
  control->Push(*this, _parameters->NitroBoost *
                           (hasNitro ? speedBoosterInJumpWithNitro : speedBoosterInJump));
  colliderObject->SetActive(GetRealYPos() > FlightHeight);
  if (hasNitro) body->velocity.y = Lerp(body->velocity.y, SinkSpeed, Time::PhysicsStep * SinkRate);
  _flightTime += Time::PhysicsStep;
  body->velocity.x =
      Lerp(body->velocity.x, 0, StraightenRate * (1 + _flightTime) * Time::PhysicsStep);
}

void MotoJumpController::Land() {
  _isFlying = false;
  control->Push(*this, 1);
  colliderObject->SetActive(false);
}

void MotoJumpController::Jump() {
  const float base = engine::Clamp(0.5f * engine::Length(body->velocity), 5, 15);
  const float power = jumpPowerMult * base * random::Range(0.75f, 1.f) * 100;
  body->AddForce({0, random::Range(0.75f, 1.25f) * power, random::Range(0.5f, 1.f) * power},
                 engine::ForceMode::Impulse);
}

void MotoJumpCollider::OnTriggerEnter(engine::Collider& other) {
  const auto car = other.object.GetInParents<CarEnemy>();
  if (!car) return;
  const engine::Handle landing = car->GetHandle();
  if (landing == _lastCarEnemyLanding) return;
  _lastCarEnemyLanding = landing;
  const float above = jumpController->transform.Position().y - car->CarPosition().y;
  if (above <= bounds.x || above >= bounds.y) return;
  TouchDown();
  jumpController->Jump();
}

}  // namespace game
