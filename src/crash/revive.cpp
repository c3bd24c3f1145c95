#include "crash/revive.h"

#include "bike/steer_target_setter.h"
#include "camera/camera_follower.h"
#include "content/game_factory.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "crash/moto_revive.h"
#include "effects/bike_sound.h"
#include "finish/finish.h"
#include "hud/game_hud.h"
#include "race/game_service.h"
#include "traffic/traffic_streams.h"

namespace game::LevelStates {

void Revive::Enter() {
  _game.StartGame();
  auto& player = *_factory.Player;
  player.Get<MotoRevive>()->Revive().Forget();
  player.Get<SteerTargetSetter>()->SetEnabled(true);
  player.GetInChildren<BikeSound>()->EnableEngineVolume();
  _traffic.ClearAfterRevive();
  if (_factory.Finish) _factory.Finish->Get<Finish>()->SetEnabled(true);
  if (const auto camera = player.world.Find<CameraFollower>()) camera->RaceView(player);
  if (_factory.GameHud) _factory.GameHud->Get<GameHUD>()->ShowPauseButton();
  _machine.Enter<RaceLoop>(_traffic.Traffic());
}

}  // namespace game::LevelStates
