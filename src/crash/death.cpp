/*
 * Ends the running game, reports the loss and then waits for whichever comes first: the rider
 * lying still or a time limit. Both lead to Decide(), which enters Revive or leaves the choice to
 * GiveUp(), which opens a window. Exit() cancels the wait and closes that window, so the state can
 * be left at any stage.
 */
#include "crash/death.h"

#include "ads_analytics/send_analytic_service.h"
#include "bike/moto_death.h"
#include "bike/odometer.h"
#include "core/device_data_service.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "crash/crash.h"
#include "data/balance_static_data.h"
#include "data/static_data_service.h"
#include "data/window_static_data.h"
#include "effects/bike_sound.h"
#include "race/game_service.h"
#include "race/race.h"
#include "ui/window_base.h"
#include "ui/window_service.h"

namespace game::LevelStates {

void Death::Enter() {
  ++_crash;
  _game.EndGame();
  auto& player = *_race.player;
  _analytics.FinishLevel(GameResult::Lose, player.Get<Odometr>()->Distance);
  player.Get<MotoDeath>()->SetEnabled(false);
  player.GetInChildren<BikeSound>()->DisableEngineVolume();
  player.Get<CameraAlongRagDoll>()->Stoped.Add(this, &Death::Decide);
  _waiting = DecideAnyway();
}

void Death::Exit() {
  StopWaiting();
  ++_crash;
  if (_window) _window->Get<WindowBase>()->CloseWindow();
}

void Death::StopWaiting() {
  _waiting.Stop();
  // The player or its camera component may already be gone when the state is left, so both are
  // checked.
  if (_race.player)
    if (const auto camera = _race.player->Get<CameraAlongRagDoll>()) camera->Stoped.RemoveAll(this);
}

engine::Routine Death::DecideAnyway() {
  co_await engine::Seconds(LongestWait + _staticData.Balance().Gameplay.RagdollFlyTime);
  Decide();
}

void Death::Decide() {
  // Cancels both triggers first, so that the other one can't decide the same crash again.
  StopWaiting();
  const int falls = _race.player->Get<MotoDeath>()->DeathCount();
  // With FastReviveCount at 2, a count of 1 or 2 revives at once and 3 goes to GiveUp().
  if (falls <= _staticData.Balance().Gameplay.FastReviveCount)
    _machine.Enter<Revive>();
  else
    GiveUp(falls);
}

/// True if the rivals win before a revived player could reach the gate. On the first levels the
/// race goes on after that, and a late player still gets to the next level.
bool Death::IsRaceLost() const {
  constexpr float CatchUpDistance = 500;  // m before the gate
  const bool canBeLost =
      !_race.rivals.empty() && _race.level >= _staticData.Balance().Gameplay.LevelWithoutLose;
  // With the gate at 1000 and the player at 600, the 400 m left are under the limit and the race
  // is lost. A player past the gate gives a negative distance, which also counts as lost.
  return canBeLost && _race.gate &&
         _race.gate->transform.Position().z - _race.player->transform.Position().z <
             CatchUpDistance;
}

void Death::GiveUp(int falls) {
  const auto& rules = _staticData.Balance().Gameplay;
  // With FastReviveCount at 2 and ReviveForAdsCount at 1, the third fall can still get the offer,
  // the fourth can't.
  const bool isOffered = falls <= rules.FastReviveCount + rules.ReviveForAdsCount &&
                         !IsRaceLost() && _device.IsInternetEnabled();
  Open(isOffered ? WindowTypeId::ReviveWindow : WindowTypeId::LooseGame).Forget();
}

engine::Task<> Death::Open(WindowTypeId type) {
  // Exit() can close only a window already stored in _window. One that arrives after the state has
  // ended is recognised by this number.
  const int crash = _crash;
  const auto window = co_await _windows.OpenWindow(type);
  if (crash == _crash)
    _window = window;
  else if (window)
    window->Destroy();
}

}  // namespace game::LevelStates
