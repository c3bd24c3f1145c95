/*
 * Returns a crashed player to the same race: counts the revival, restores the bike's steering and
 * sound, then the finish, camera and pause button, and re-enters RaceLoop. The player object must
 * still exist, while a missing finish, camera or HUD is skipped.
 */
#include "flow/level_states/revive.h"

#include "ads_analytics/analytics_data.h"
#include "bike/moto_revive.h"
#include "bike/steer_target_setter.h"
#include "core/factory/game_factory.h"
#include "core/persistence/i_persistence_progress_service.h"
#include "core/state_machine/game_state_machine.h"
#include "flow/finish.h"
#include "flow/game_service.h"
#include "flow/level_states/race_loop.h"
#include "presentation/bike_sound.h"
#include "presentation/camera_follower.h"
#include "ui/game_hud.h"

namespace flow::LevelStates {

void Revive::Enter() {
  ++_progress.Analytics().ContinueCountOnCurrentLevel;
  _game.StartGame();
  auto& player = *_factory.Player;
  // Not awaited, so RaceLoop can begin before the revival has ended.
  player.Get<bike::MotoRevive>()->Revive().Forget();
  player.Get<bike::SteerTargetSetter>()->SetEnabled(true);
  player.GetInChildren<presentation::BikeSound>()->EnableEngineVolume();
  _traffic.ClearAfterRevive();
  if (_factory.Finish) _factory.Finish->Get<Finish>()->SetEnabled(true);
  if (const auto camera = player.world.Find<presentation::CameraFollower>())
    camera->RaceView(player);
  if (_factory.GameHud) _factory.GameHud->Get<ui::GameHUD>()->ShowPauseButton();
  // Comes last, so the streams are handed over only after ClearAfterRevive.
  _machine.Enter<RaceLoop>(_traffic.Traffic());
}

}  // namespace flow::LevelStates
