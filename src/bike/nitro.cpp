/*
 * Fills and drains a bike's tank and switches the extra push of its engine. Once Begin has passed
 * CanBegin, OnUpdate calls Use until the tank is empty or the finger is lifted, and both cases end
 * in Stop. Constructor must run first, because the rules for starting and burning read the game,
 * the parameters and the finger.
 */
#include "bike/nitro.h"

#include <fmt/format.h>

#include "bike/car_control.h"
#include "bike/finger.h"
#include "bike/mind.h"

namespace game {

namespace {
struct Zone {
  NitroState state;
  float from, to;  // the tank has this state from `from` to just below `to`; 1 is full
};
// The outer bounds lie beyond 0 and 1, so an empty tank counts as Low, 0.4 as Medium and 1 as
// Full.
constexpr Zone Zones[] = {
    {NitroState::Low, -1, 0.4f}, {NitroState::Medium, 0.4f, 0.8f}, {NitroState::Full, 0.8f, 2}};
}  // namespace

NitroState NitroStateControl::GetCurrentState(float fill) {
  for (const Zone& zone : Zones)
    if (fill >= zone.from && fill < zone.to) return zone.state;
  return NitroState::Empty;
}

void Nitro::Constructor(GameService& game, legacy::FirebaseParameters& parameters, Finger& finger) {
  _game = &game;
  _parameters = &parameters;
  _finger = &finger;
}

void Nitro::Enable() {
  SetEnabled(true);
  CanUseNitro = true;
}

void Nitro::Disable() {
  SetEnabled(false);
  CanUseNitro = false;
}

void Nitro::SetMaxCount(float maxCount) {
  // Negated so that NaN is refused too.
  if (!(maxCount >= 0))
    throw std::out_of_range(
        fmt::format("max Count nitro can't be less 0, nitro is -> {}", maxCount));
  _maxCount = maxCount;
}

void Nitro::Add(float count) {
  // A full tank, or one of size 0, returns before the check and reports nothing.
  if (_currentCount >= _maxCount) return;
  if (!(count > 0))
    throw std::out_of_range(fmt::format("nitro can't be less 0 or 0, nitro is -> {}", count));
  // The gain scales with the tank: if MaxNitroPointsCount is 10, a count of 5 adds 1 to a tank of
  // size 2.
  const float share = count / _parameters->MaxNitroPointsCount;
  _currentCount = engine::Clamp(_currentCount + _maxCount * share, 0, _maxCount);
  CountChanged();
  NitroAdded();
}

void Nitro::FillMax() {
  _currentCount = _maxCount;
  CountChanged();
}

bool Nitro::CanBegin() const {
  return CanUseNitro && IsEnoughCount() && _game->ControllAllowed && !_game->IsKeepLine &&
         !carControl->IsDead();
}

bool Nitro::IsEnoughCount() const {
  // The first test matters at a StartDiscount of 1, where the threshold is 0 and an empty tank
  // would pass.
  return _currentCount > 0 && _currentCount >= CountToStart();
}

float Nitro::CountToStart() const {
  return _parameters->MinNitroCountToStart * (1 - StartDiscount);
}

void Nitro::Begin() {
  if (!CanBegin()) return;
  _isActive = true;
  // Skilled rivals get more push from nitro.
  carControl->Push(*this, _parameters->NitroBoost * (1 + Strength) * carControl->mind->Skill());
  // Taken once, so the state stays the same while the tank drains.
  NitroStates.StartNitroState = NitroStateControl::GetCurrentState(NormalizedCount());
  UseNitroStarted();
}

void Nitro::Stop() {
  _isActive = false;
  carControl->Push(*this, 1);
  NitroStates.StartNitroState = NitroState::Low;
  UseNitroStopped();
}

void Nitro::OnUpdate() {
  if (!_isActive) return;
  Use();
  // Ends every bike's nitro when the player lifts the finger. Otherwise rivals would pull away
  // while the player's bike rolls.
  if (_isActive && _finger->WasReleased()) Stop();
}

void Nitro::Use() {
  _currentCount -= engine::Time::Delta() * _parameters->NitroConsumeRate;
  if (_currentCount <= 0) {
    // Set before Stop, so that listeners to UseNitroStopped find exactly 0 and not a negative
    // count.
    _currentCount = 0;
    Stop();
  }
  CountChanged();
}

}  // namespace game
