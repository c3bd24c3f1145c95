#include "crash/death.h"

#include "ads_analytics/send_analytic_service.h"
#include "crash/crash.h"
#include "bike/moto_death.h"
#include "bike/skier.h"
#include "content/game_factory.h"
#include "core/i_device_data_service.h"
#include "core/game_state_machine.h"
#include "data/balance_static_data.h"
#include "data/i_static_data_service.h"
#include "race/game_service.h"
#include "core/states.h"
#include "effects/bike_sound.h"
#include "hud/game_hud.h"
#include "ui/window_base.h"
#include "ui/window_service.h"

namespace flow::LevelStates {

void Death::Enter() {
  ++_crash;
  _game.EndGame();
  auto& player = *_factory.Player;
  _analytics.FinishLevel(ads_analytics::GameResult::Lose, player.Get<bike::Odometr>()->Distance, 1);
  player.Get<bike::MotoDeath>()->SetEnabled(false);
  player.GetInChildren<presentation::BikeSound>()->DisableEngineVolume();
  if (_factory.GameHud) _factory.GameHud->Get<ui::GameHUD>()->HidePauseButton();
  player.Get<bike::CameraAlongRagDoll>()->Stoped.Add(this, &Death::Decide);
  _waiting = DecideAnyway();
}

void Death::Exit() {
  StopWaiting();
  ++_crash;
  if (_window) _window->Get<ui::WindowBase>()->CloseWindow();
}

void Death::StopWaiting() {
  _waiting.Stop();
  if (_factory.Player)
    if (const auto camera = _factory.Player->Get<bike::CameraAlongRagDoll>())
      camera->Stoped.RemoveAll(this);
}

engine::Routine Death::DecideAnyway() {
  co_await engine::Seconds(LongestWait + _staticData.Balance().Gameplay.RagdollFlyTime);
  Decide();
}

void Death::Decide() {
  StopWaiting();
  const auto& rules = _staticData.Balance().Gameplay;
  const int deaths = _factory.Player->Get<bike::MotoDeath>()->DeathCount();
  if (deaths <= rules.FastReviveCount) {
    _machine.Enter<Revive>();
    return;
  }
  const bool isOffered =
      deaths <= rules.FastReviveCount + rules.ReviveForAdsCount && _device.IsInternetEnabled();
  Open(isOffered ? core::WindowTypeId::ReviveWindow : core::WindowTypeId::LooseGame).Forget();
}

engine::Task<> Death::Open(core::WindowTypeId type) {
  const int crash = _crash;
  const auto window = co_await _windows.OpenWindow(type);
  if (crash == _crash)
    _window = window;
  else if (window)
    window->Destroy();
}

}  // namespace flow::LevelStates
