#include "bike/rolling_parts.h"

namespace game {

using engine::Time;

namespace {
/// Returns the new angle of a wheel after it has rolled `distance` metres. Keeps the angle below
/// 360 degrees, because floats lose precision when they are large.
float Rolled(float angle, float distance, float radius) {
  return std::fmod(angle + distance / radius * engine::RadiansToDegrees, 360.f);
}
}  // namespace

void RollingParts::Fold(engine::SceneObject& stand) {
  constexpr float FoldedAngle = 95;  // angle of the bike's stand when it is folded away, degrees
  stand.transform.SetLocalRotation(stand.transform.LocalRotation() *
                                   engine::FromEuler(FoldedAngle, 0, 0));
}

void RollingParts::OnStart() {
  _steeringRest = steering->transform.LocalRotation();
  _frontRest = frontWheel->transform.LocalPosition();
  _swingArmLength = std::max(0.1f, engine::Length(rearWheel->transform.LocalPosition()));
}

void RollingParts::StraightenBars() {
  wrungBars.reset();
  _barAngle = 0;
  steering->transform.SetLocalRotation(_steeringRest);
}

float RollingParts::Rise(size_t left, size_t right) const {
  const auto rise = [&](size_t wheel) {
    const engine::WheelCollider& rolling = *control->wheels[wheel];
    return rolling.HubPosition().y - rolling.radius;
  };
  return (rise(left) + rise(right)) / 2;
}

void RollingParts::OnLateUpdate() {
  constexpr float BarRate = 12;  // how fast the handlebars turn to a new angle, 1/s
  const float rolledMetres = glm::dot(control->body->velocity, transform.Forward()) * Time::Delta();
  _frontAngle = Rolled(_frontAngle, rolledMetres, frontRadius);
  const float spunMetres = control->accelerate ? spinsAtLeast * Time::Delta() : 0;
  _rearAngle = Rolled(_rearAngle, std::max(rolledMetres, spunMetres), rearRadius);
  const float steered =
      engine::Clamp(control->wheels[2]->steerAngle * steeringShare, -steeringLimit, steeringLimit);
  const float bars = wrungBars.value_or(steered);
  _barAngle = engine::Lerp(_barAngle, bars, BarRate * Time::Delta());

  steering->transform.SetLocalRotation(_steeringRest * engine::FromEuler(0, _barAngle, 0));
  frontWheel->transform.SetLocalPose(
      {_frontRest + engine::Up * Rise(2, 3), engine::FromEuler(_frontAngle, 0, 0)});
  const float lift = std::asin(engine::Clamp(Rise(0, 1) / _swingArmLength, -0.2f, 0.2f)) *
                     engine::RadiansToDegrees;
  swingArm->transform.SetLocalRotation(engine::FromEuler(lift, 0, 0));
  rearWheel->transform.SetLocalRotation(engine::FromEuler(_rearAngle - lift, 0, 0));
}

}  // namespace game
