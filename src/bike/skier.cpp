/*
 * Moves the player's speed limit between its default and a higher one, and logs how long each
 * further 100 km/h takes. Skier stores no progress: each physics step works it out from MaxSpeed,
 * changes it a little and writes MaxSpeed back.
 */
#include "bike/skier.h"

#include <fmt/format.h>

#include "data/balance_static_data.h"
#include "data/static_data_service.h"
#include "engine/log.h"
#include "race/game_service.h"

namespace game {

using engine::Time;

bool Skier::IsSkiing() const {
  return std::abs(control->body->velocity.x) >
         _staticData->Balance().Gameplay.Skiing.SideSpeedThreshold;
}

void Skier::OnPhysicsStep() {
  if (!control->IsPlayer()) return;
  const auto& skiing = _staticData->Balance().Gameplay.Skiing;
  // If the balance sets a lower MaxSpeed than the default, the limit stays at the default and
  // weaving cannot slow the bike.
  const float limit = std::max(control->DefaultMaxSpeed, skiing.MaxSpeed);
  float progress = engine::InverseLerp(control->DefaultMaxSpeed, limit, control->MaxSpeed);
  // Between the two rates, progress holds for SlowdownThresholdTime, since the sideways speed
  // passes through 0 at each change of direction.
  if (IsSkiing()) {
    _lastSkiingTime = Time::Now();
    progress += Time::PhysicsStep / skiing.TimeToFullSpeed;
  } else if (Time::Now() - _lastSkiingTime > skiing.SlowdownThresholdTime) {
    progress -= Time::PhysicsStep / skiing.TimeToNormalSpeed;
  }
  control->MaxSpeed = engine::Lerp(control->DefaultMaxSpeed, limit, progress);
}

/// Logs how long the bike takes to reach 100 km/h, 200 km/h and so on. Starts to measure when the
/// bike may move.
void SpeedChecker::OnUpdate() {
  if (!_game->IsDebug || _target > LastSpeed) return SetEnabled(false);
  if (!_game->StabilizationAllowed) return;
  constexpr float KilometresAnHour = 3.6f;  // factor from m/s to km/h
  _timer += engine::Time::Delta();
  _timerTotal += engine::Time::Delta();
  if (engine::Length(body->velocity) * KilometresAnHour <= static_cast<float>(_target)) return;
  engine::log::Info("{} km/h after {:.2f} s, {:.2f} s in all", _target, _timer, _timerTotal);
  _target += SpeedStep;
  _timer = 0;
}

}  // namespace game
