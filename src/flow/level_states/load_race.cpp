/*
 * Brings a level from the start line into RaceLoop. Begin stores the kind of race in the shared
 * Race, and Build creates the bikes if no duel did, releases them and prepares the traffic. The
 * internet check runs beside the race and can still pause it after the curtain has gone.
 */
#include "flow/level_states/load_race.h"

#include "bike/double_tap.h"
#include "bike/level_player_path_recorder.h"
#include "bike/line_keeper.h"
#include "bike/nitro.h"
#include "content/i_loading_curtain.h"
#include "core/internet_access_check_service.h"
#include "core/load_conductor_service.h"
#include "core/states.h"
#include "data/level_description_service.h"
#include "data/static_data_service.h"
#include "flow/level_states/race_loop.h"
#include "flow/race_beginning.h"
#include "flow/run_level_service.h"
#include "race/game_service.h"
#include "rivals/player_fighting_behaviour.h"

namespace game {

void LetBikesRide(const Race& race) {
  const auto player = race.player;
  if (!race.kind.hasNitro) player->Get<Nitro>()->Disable();
  if (const auto fighter = player->Get<PlayerFightingBehaviour>()) fighter->Enable();
  player->Get<DoubleTap>()->Activate();
  const auto release = [&](const RaceState::Object& bike) {
    // A ride with neither duel nor opponents gets no lane keeping, so the player can change lanes
    // from the first metre.
    if (race.kind.hasDuel || race.kind.hasOpponents)
      bike->Get<LineKeeper>()->Keep(KeepLineDistance);
    bike->Get<LevelPlayerPathRecorder>()->Enable();
  };
  for (const auto& rival : race.rivals)
    if (rival) release(rival);
  release(player);
}

namespace LevelStates {

void RaceSetUp::Begin(int level, RaceKind kind) {
  // Must come before Build, because LetBikesRide reads the kind from the shared Race.
  _race.kind = kind;
  LoadOrOfferRetry(_curtain, Build(level, kind), [this, level] {
    _conductor.Load(level);
  }).Forget();
}

engine::Task<> RaceSetUp::Build(int level, RaceKind kind) {
  if (!kind.hasDuel) {
    _beginning.Begin(level);
    co_await _runs.Run(level, kind.hasOpponents);
  }
  _game.StartGame();
  LetBikesRide(_race);

  const TrafficStreams streams = _traffic.Create(_levels.ForLevel(level));
  for (const auto& stream : streams) co_await stream->Initialize();
  // Comes after the streams are initialized, because RaceLoop asks them for cars in each frame,
  // and before the internet check, which gives up outside RaceLoop.
  _machine.Enter<RaceLoop>();
  _race.Started(_race.isExcellentStart);
  CheckInternetAccess().Forget();
  _curtain.Hide();
}

/// Pauses the race if the game needs the internet and there is no connection. Ignores the result if
/// the race is over or the player has crashed.
engine::Task<> RaceSetUp::CheckInternetAccess() {
  if (!_internet.IsActiveChecking() && !_staticData.Balance().Gameplay.BlockGameWithoutInternet)
    co_return;
  // The state is tested after the wait, since the race can end while the answer is on its way.
  if (co_await _internet.HasInternet() || !_machine.IsIn<RaceLoop>()) co_return;
  _machine.Enter<PauseNoInternet>();
}

}  // namespace LevelStates
}  // namespace game
