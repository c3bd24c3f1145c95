/*
 * Builds a run in one coroutine, during whose waits the player may leave. Enter and Exit both
 * change `_visit`, and Build compares it with its own copy before the start. Hold stops the bikes
 * before the parts and the traffic are created, and Build lets them ride only after that check.
 */
#include "classic/run/set_up_run.h"

#include "bike/double_tap.h"
#include "classic/run/i_run_part.h"
#include "classic/run/load_run.h"
#include "classic/run/run.h"
#include "content/game_factory.h"
#include "content/i_loading_curtain.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "engine/scene/scene.h"
#include "flow/level_loader.h"
#include "flow/race_beginning.h"
#include "flow/run_level_service.h"
#include "race/game_service.h"
#include "traffic/traffic_streams.h"

namespace classic {

void SetUpRun::Enter(int level) {
  ++_visit;
  _loader.Try(level, Build(level), engine::KeyOf<LoadRun>());
}

void SetUpRun::Exit() {
  ++_visit;
  _game.StabilizationAllowed = true;
}

engine::Task<> SetUpRun::Build(int level) {
  const int visit = _visit;
  const bool hasRivals = _levels.ForLevel(level).OpponentCount > 0;
  _race.kind = {.hasDuel = false, .hasOpponents = hasRivals, .isRecorded = false};
  _beginning.Begin(level);
  co_await _runs.Run(level, hasRivals);
  Hold();

  // Needs the player's bike, so it follows Hold. It also clears `_run`, so it must precede the new
  // object, which it would otherwise destroy.
  _run.Begin();
  _run.object = co_await _factory.Create(Address);
  for (const auto& part : _run.object->GetAllInChildren<IRunPart>()) part->Begin();

  const game::TrafficStreams streams = _traffic.Create(_levels.ForLevel(level));
  for (const auto& stream : streams) co_await stream->Initialize();
  _curtain.Hide();
  co_await WaitForStart();
  // The first Enter makes `_visit` 1 and Exit makes it 2, so a Build that holds 1 stops here.
  if (visit != _visit) co_return;

  _game.StabilizationAllowed = true;
  _game.StartGame();
  _beginning.LetBikesRide();
  _machine.Enter<game::LevelStates::RaceLoop>();
  _race.Started(_race.start == game::ZoneType::ExcellentZone);
}

/// Stops the bikes from moving and the player from steering.
void SetUpRun::Hold() {
  _game.StabilizationAllowed = false;
  _game.ChangeControlState(false);
  _race.player->Get<game::DoubleTap>()->Disable();
}

engine::Task<> SetUpRun::WaitForStart() {
  // Parts wait in turn, and Clear may destroy them meanwhile, hence the check.
  for (const auto& part : _run.object->GetAllInChildren<IRunPart>())
    if (part) co_await part->BeforeStart();
}

}  // namespace classic
