#include "classic/endless/endless_button.h"

#include <algorithm>

#include "classic/endless/endless.h"
#include "data/firebase_parameters.h"

namespace classic {

namespace {
// The sign swings on its straps.
constexpr float Stiffness = 260;  // how hard the straps pull the sign back, 1/s²
constexpr float Damping = 14;     // how fast the swinging fades, 1/s
}  // namespace

void EndlessButton::OnCreated() {
  _endless->ForgetBoard();  // the scores may have changed since the last visit to the menu
  _home = plate->place.position.y;
  plate->Clicked.Add(this, &EndlessButton::Open);
  _endless->PlayerAndLeaderUpdated.Add(this, &EndlessButton::Write);
}

void EndlessButton::OnEnabled() {
  const bool isThere = _parameters->Endless.IsEnabled && _endless->IsUserPlayedInEndless();
  plate->alpha = isThere ? 1 : 0;
  plate->touch = isThere;
  Write();
  if (isThere) _endless->Load().Forget();
}

void EndlessButton::Write() {
  const EndlessRows& rows = _endless->Rows();
  playerLabel->text = rows.Player.Rank ? std::to_string(rows.Player.Rank) : "--";
  leaderLabel->text = rows.Leader.Rank ? rows.Leader.Name : "--";
}

void EndlessButton::OnPress(const engine::Touch&) {
  _isHeld = true;
  _speed = 0;
}
void EndlessButton::OnDrag(const engine::Touch& touch) {
  _down = std::max(0.f, (touch.start.y - touch.position.y) * Pull);
  if (_isHeld && _down > OpenDistance) Open();
}
void EndlessButton::OnRelease(const engine::Touch&) {
  _isHeld = false;
}

void EndlessButton::Open() {
  _isHeld = false;
  Pulled();
}

void EndlessButton::OnUpdate() {
  if (!_isHeld) {
    const float step = engine::Time::RealDelta();
    _speed -= (_down * Stiffness + _speed * Damping) * step;
    _down += _speed * step;
  }
  plate->place.position.y = _home - _down;
}

}  // namespace classic
