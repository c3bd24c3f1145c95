#include "bike/steer_target_setter.h"

#include "bike/finger.h"

#include <fmt/format.h>

#include "data/balance_static_data.h"
#include "data/static_data_service.h"

namespace game {

using engine::Clamp;
using engine::Time;

void SteerTargetSetter::Constructor(Finger& finger, StaticDataService& staticData) {
  _finger = &finger;
  _staticData = &staticData;
}

void SteerTargetSetter::Set(float value) {
  if (value < clamp.x || value > clamp.y)
    throw std::out_of_range(fmt::format("the steering target should lie in {} to {} but is {}",
                                        clamp.x, clamp.y, value));
  _rawTriggerPosition = steer->TriggerPosition = value;
  _remembered = _swipe = 0;
  _isSwipe = false;
}

void SteerTargetSetter::OnStart() {
  _rawTriggerPosition = steer->TriggerPosition;
}

void SteerTargetSetter::OnUpdate() {
  const float metres = _staticData->Balance().Gameplay.Sensitivity * _finger->Drag();
  if (steer->IsKeepLine()) return RememberSwipe(metres);
  _rawTriggerPosition =
      Clamp(_rawTriggerPosition + metres + std::exchange(_remembered, 0.f), clamp.x, clamp.y);
  if (std::abs(_rawTriggerPosition - steer->TriggerPosition) > step)
    steer->TriggerPosition = _rawTriggerPosition;
}

void SteerTargetSetter::RememberSwipe(float metres) {
  constexpr float LeastSwipe = 1;  // shorter movements are a thumb that does not rest still, m
  // A key that presses the throttle begins no new touch: arrow keys may already be steering.
  if (_finger->WasPressed() && _finger->Newest() > engine::Input::Keys) {
    _swipe = 0;
    _isSwipe = false;
  }
  _swipe += metres;
  const bool isFar = std::abs(_swipe) > LeastSwipe;
  _isSwipe |= isFar;
  if (_isSwipe) _remembered = isFar ? Clamp(_swipe, -LaneWidth, LaneWidth) : 0;
}

void ArcadeControl::OnPhysicsStep() {
  if (!control->IsPlayer()) return;
  // Force that pulls the bike sideways, in N for each metre from the bike to its target.
  constexpr float GroundPull = 2000, AirPull = 10000;
  constexpr float BorderForce = 20000;  // force that pushes the bike back onto the road, N
  auto& body = *control->body;
  const float x = body.Position().x + body.velocity.x * Time::PhysicsStep * 0.25f;
  body.AddForce(engine::Right *
                ((steer->TriggerPosition - x) * (control->wheelGrounded ? GroundPull : AirPull)));
  if (x < target->clamp.x) body.AddForce(engine::Right * BorderForce);
  if (x > target->clamp.y) body.AddForce(-engine::Right * BorderForce);
  // Gives back the speed that the bike loses by steering.
  body.AddForce(engine::Forward *
                    (std::abs(body.velocity.x) *
                     _staticData->Balance().Gameplay.AccelerationForMoveFactor * Time::PhysicsStep),
                engine::ForceMode::VelocityChange);
}

}  // namespace game
