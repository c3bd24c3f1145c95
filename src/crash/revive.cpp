#include "crash/revive.h"

#include "save/analytics_data.h"
#include "crash/moto_revive.h"
#include "bike/steer_target_setter.h"
#include "content/game_factory.h"
#include "save/i_persistence_progress_service.h"
#include "core/game_state_machine.h"
#include "finish/finish.h"
#include "race/game_service.h"
#include "flow/level_states/race_loop.h"
#include "effects/bike_sound.h"
#include "camera/camera_follower.h"
#include "hud/game_hud.h"

namespace flow::LevelStates {

void Revive::Enter() {
  ++_progress.Analytics().ContinueCountOnCurrentLevel;
  _game.StartGame();
  auto& player = *_factory.Player;
  player.Get<bike::MotoRevive>()->Revive().Forget();
  player.Get<bike::SteerTargetSetter>()->SetEnabled(true);
  player.GetInChildren<presentation::BikeSound>()->EnableEngineVolume();
  _traffic.ClearAfterRevive();
  if (_factory.Finish) _factory.Finish->Get<Finish>()->SetEnabled(true);
  if (const auto camera = player.world.Find<presentation::CameraFollower>())
    camera->RaceView(player);
  if (_factory.GameHud) _factory.GameHud->Get<ui::GameHUD>()->ShowPauseButton();
  _machine.Enter<RaceLoop>(_traffic.Traffic());
}

}  // namespace flow::LevelStates
