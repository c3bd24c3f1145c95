/*
 * Moves, scales, fades and turns interface elements by writing to their Rectangle or Image over
 * time. UIPositionLerp chases a target, and ElementAppearance steers it by setting that target.
 * ElementJolt runs one timed swing and leaves its effect to Remember and Sway in the derived
 * classes. The other components work alone.
 */
#include "ui/element_motions.h"

#include <cmath>

namespace game {

using engine::Image, engine::Rectangle, engine::Ref, engine::Time, engine::Vector2;

namespace {
/// Returns 0 at the start of a movement, 1 in the middle and 0 at the end. `share` is the part of
/// the movement that is over, from 0 to 1.
float HalfWave(float share) {
  return std::sin(share * engine::Pi);
}
}  // namespace

void UIPositionLerp::OnCreated() {
  CurrentPositionAsTarget();
  target_default = _target;
}

void UIPositionLerp::CurrentPositionAsTarget() {
  _target = Get<Rectangle>()->place.position;
}

void UIPositionLerp::OnUpdate() {
  Vector2& position = Get<Rectangle>()->place.position;
  // At 60 frames per second and a speed of 12, each frame covers a fifth of the remaining way: a
  // distance of 100 becomes 80, then 64.
  position.x = engine::Lerp(position.x, _target.x, Time::RealDelta() * speed.x);
  position.y = engine::Lerp(position.y, _target.y, Time::RealDelta() * speed.y);
}

// _startPosition must be stored first, because OutOfBoundPosition reads it. Without the new
// target, UIPositionLerp could pull the element back into view.
void ElementAppearance::OnCreated() {
  Vector2& position = element->Get<Rectangle>()->place.position;
  _startPosition = position;
  position = OutOfBoundPosition();
  element->CurrentPositionAsTarget();
}

bool ElementAppearance::IsSideways() const {
  return appearanceSide == AppearanceSide::Left || appearanceSide == AppearanceSide::Right;
}

Vector2 ElementAppearance::OutOfBoundPosition() const {
  // Half of both sizes plus the gap: a width of 1000, an element of 200 and an offset of 20 give
  // 620, or -620 for Left. The other axis keeps its visible position.
  const Vector2 away = (Get<Rectangle>()->Size() + element->Get<Rectangle>()->Size()) / 2.f +
                       static_cast<float>(offset);
  const bool isBelowOrLeft =
      appearanceSide == AppearanceSide::Left || appearanceSide == AppearanceSide::Down;
  const float sign = isBelowOrLeft ? -1 : 1;
  return IsSideways() ? Vector2{sign * away.x, _startPosition.y}
                      : Vector2{_startPosition.x, sign * away.y};
}

void ElementAppearance::Show() {
  element->TargetPosition(_startPosition.x, _startPosition.y);
}

void ElementAppearance::Hide() {
  const Vector2 away = OutOfBoundPosition();
  element->TargetPosition(away.x, away.y);
}

// A second start during the swing would make Remember store a displaced value as the resting one.
void ElementJolt::Begin(float time, float amplitude) {
  if (!_running.IsRunning()) _running = Run(time, amplitude);
}

engine::Routine ElementJolt::Run(float time, float amplitude) {
  Remember();
  const double start = Time::Now();
  // With a time of 0 the loop is skipped, so nothing is divided by 0. The last Sway(0) restores
  // the remembered value exactly.
  for (float passed = 0; passed < time; passed = static_cast<float>(Time::Now() - start)) {
    Sway(amplitude * HalfWave(passed / time));
    co_await engine::NextPhysicsStep();
  }
  Sway(0);
}

void ElementJolt::OnDisabled() {
  // Before the first Remember, Sway(0) would write the default value, for example x = 0, so an
  // idle element is left alone.
  if (!_running.IsRunning()) return;
  _running.Stop();
  if (!IsDying()) Sway(0);
}

void ElementBumper::Remember() {
  _scale = Get<Rectangle>()->scale;
}
void ElementBumper::Sway(float sway) {
  Get<Rectangle>()->scale = _scale * (1 + sway);
}

void ElementShaker::Remember() {
  _x = Get<Rectangle>()->place.position.x;
}
void ElementShaker::Sway(float sway) {
  Get<Rectangle>()->place.position.x = _x + sway;
}

void ElementPulse::OnUpdate() {
  // The sine takes radians, so one fade in and out lasts pi times `period`, which must not be 0.
  _scaledTime += Time::Delta() / period;
  Get<Image>()->color.a = std::abs(std::sin(_scaledTime));
}

engine::Routine TimedMover::Move(Vector2 position, float seconds, float delay) {
  co_await engine::Seconds(delay);
  Vector2& place = Get<Rectangle>()->place.position;
  // Read after the delay, so the move starts from wherever the element is by then.
  const Vector2 from = place;
  const double start = Time::Now();
  while (Time::Now() < start + seconds) {
    place = engine::Lerp(from, position, static_cast<float>(Time::Now() - start) / seconds);
    co_await engine::NextFrame();
  }
  place = position;
}

void GlowStar::StartUp(float speedMult) {
  constexpr float SlowestSpeed = 0.4f, SpeedStep = 0.025f;
  constexpr int SpeedCount = 50;
  _speedMult = speedMult;
  // The random step gives speeds from 0.4 to 1.625 before the factor; step 10 with a factor of 2
  // gives 1.3.
  animator->speed = (SlowestSpeed + SpeedStep * engine::looks::Range(0, SpeedCount)) * speedMult;
  if (getParrentColor) TakeColor();
}

void GlowStar::OnEnabled() {
  if (getParrentColor) FollowColor();
}

void GlowStar::TakeColor() {
  const auto* parent = object.Parent();
  if (auto below = parent ? parent->Get<Image>() : nullptr) Get<Image>()->color = below->color;
}

// Checks once per second, so a new parent colour can show up to a second late. The loop ends when
// the star is switched off, and OnEnabled starts it again.
engine::Routine GlowStar::FollowColor() {
  while (object.IsActive()) {
    co_await engine::RealSeconds(1);
    TakeColor();
  }
}

void UiRotator::OnUpdate() {
  Get<Rectangle>()->turn += rotation * Time::Delta();
}

}  // namespace game
