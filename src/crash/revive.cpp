/*
 * Does all its work on entry and then hands over to RaceLoop, so the machine does not stay in this
 * state.
 */
#include "crash/revive.h"

#include "bike/steer_target_setter.h"
#include "camera/camera_director.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "crash/moto_revive.h"
#include "effects/bike_sound.h"
#include "finish/finish.h"
#include "race/game_service.h"
#include "race/race.h"
#include "traffic/traffic_streams.h"

namespace game::LevelStates {

void Revive::Enter() {
  _game.StartGame();
  auto& player = *_race.player;
  // Moves the bike before its first wait, but the rider may still be missing when RaceLoop starts.
  player.Get<MotoRevive>()->Revive().Forget();
  player.Get<SteerTargetSetter>()->SetEnabled(true);
  player.GetInChildren<BikeSound>()->EnableEngineVolume();
  _traffic.ClearAfterRevive();
  if (_race.gate) _race.gate->Get<Finish>()->SetEnabled(true);
  if (const auto camera = player.world.Find<CameraDirector>()) camera->BackToRace();
  _machine.Enter<RaceLoop>();
}

}  // namespace game::LevelStates
