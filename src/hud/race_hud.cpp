/*
 * Builds a HUD whenever the race reports a start, and then connects its parts to the player's
 * bike, the rivals and the level. Creation is asynchronous, so the counters, the riding displays
 * and the lessons are set up only after the finished HUD arrives. By then the race must have its
 * player.
 */
#include "hud/race_hud.h"

#include "bike/nitro.h"
#include "bike/shield.h"
#include "camera/camera_director.h"
#include "data/build_option.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "data/static_data_service.h"
#include "hud/game_hud.h"
#include "race/game_service.h"
#include "race/race.h"

namespace game {

void RaceHud::Initialize() {
  // Nobody waits for the routine: the handler returns while the HUD may still be loading.
  _race.Started.Add(this, [this](bool) { Create().Forget(); });
}

engine::Task<> RaceHud::Create() {
  // This reference is used again after the wait below, so the level's description must stay alive
  // until then.
  const auto& level = _levels.ForLevel(_race.level);
  const auto hud = (co_await _factory.CreateGameHud())->Get<GameHUD>();
  ShowCounters(*hud, level);
  ShowRiding(*hud, level);
  if (const auto camera = _race.player->world.Find<CameraDirector>())
    hud->debugCameraButton->CameraTypeSwitched.Add(camera.Get(), &CameraDirector::ShowNextView);
  hud->watermark->SetShown(_game.IsDebug && IsOn(_staticData.GameConfig().WatermarkStatus));
}

void RaceHud::ShowCounters(GameHUD& hud, const ScriptableAccident& level) {
  const bool isBonus = level.LevelTypeId == LevelTypeId::Bonus;
  if (isBonus)
    hud.ShowGameCoinsBonusViewer();
  else
    hud.ShowGameCoinsViewer();
  // Skulls count knocked out rivals, so the counter needs a normal level, at least one rival and
  // fighting enabled in the balance.
  if (isBonus || _race.rivals.empty() || !_staticData.Balance().Gameplay.Fighting.IsEnabled)
    hud.HideSkullViewer();
  else
    hud.ShowSkullViewer();
}

void RaceHud::ShowRiding(GameHUD& hud, const ScriptableAccident& level) {
  const auto player = _race.player;
  if (const auto shield = player->Get<Shield>()) hud.shieldViewer->Init(shield);
  const auto nitro = player->Get<Nitro>();
  if (nitro->CanUseNitro) hud.nitroView->Initialize(nitro);
  hud.progress->Init(player, player->transform.Position().z, level.LevelLength, _race.rivals);
  // A race has one `lesson` value, so at most one of these three hints starts. The blow hint
  // depends on the level instead, and can run beside one of them.
  if (_race.kind.lesson == RaceLesson::Swipe) hud.swipeHint->Show();
  if (_race.kind.lesson == RaceLesson::Overtake) hud.tapHint->Show();
  if (_race.kind.lesson == RaceLesson::Nitro) hud.nitroHint->Show();
  if (level.TeachesBlow) hud.blowHint->Show();
}

}  // namespace game
