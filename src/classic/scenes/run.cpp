// Lists the parts of a run in the order in which they start. To add a part, add a line here.
#include "classic/bikes/part_upgrades.h"
#include "classic/boosters/booster_run.h"
#include "classic/boosters/booster_shop.h"
#include "classic/gates/game_mode_rally_gate.h"
#include "classic/gates/gate.h"
#include "classic/gates/knockouter.h"
#include "classic/gates/race_startup_minigame.h"
#include "classic/levels/played_level.h"
#include "classic/loading/matchmaking_emittor.h"
#include "classic/missions/mission_events.h"
#include "classic/missions/road_cones.h"
#include "classic/pickups/earnings.h"
#include "classic/pickups/road_gems.h"
#include "classic/results/run_journal.h"
#include "classic/results/run_results.h"
#include "classic/run/collision_events.h"
#include "classic/run/player_presence.h"
#include "classic/run/rolling_out.h"
#include "classic/scenery/accident_exposition.h"
#include "classic/scenery/billboards.h"
#include "classic/scenery/moonlight.h"
#include "classic/scenes/bike_signs.h"
#include "classic/scenes/missions.h"
#include "classic/scenes/results.h"
#include "classic/scenes/scenes.h"
#include "classic/tourney/tourney_points.h"
#include "engine/scene/scene.h"

namespace classic {

// Reads the PlayedLevel service once and picks the parts from it, so the level must be chosen
// before the run is built. Helpers such as DrawPolice and DrawRunHud receive the same run object
// and build their parts on it.
void DrawRun(engine::SceneObject& run) {
  const auto& played = run.world.Services()->Get<PlayedLevel>();
  // A knockout gets the Knockouter and neither of the two gate components. An endless ride gets
  // the rally gate but no Gate, which is left to the remaining modes.
  if (played.GameType == GameType::RaceKnockout) {
    run.Add<Knockouter>();
  } else {
    run.Add<GameModeRallyGate>();
    if (!played.IsEndless()) run.Add<Gate>();
  }
  run.Add<PlayerPresence>();
  run.Add<RollingOut>();
  if (played.manager) run.Add<BoosterShopOpener>();
  // The race test comes first, so a race gets its start bonus even when there is no manager. The
  // manager only decides about the countdown of runs that are not races.
  if (played.IsRace())
    DrawStartBonus(run, run.Add<RaceStartupMinigame>());
  else if (played.manager)  // false in the player's very first run, which has no countdown
    DrawCountdown(run);
  run.Add<PartUpgrades>();
  run.Add<PropertyDamage>();
  run.Add<BoosterRun>();
  DrawNearMisses(run, run.Add<Earnings>());
  run.Add<RoadGems>();
  run.Add<MissionEvents>();
  // An endless ride gets the police whatever its job says.
  if (played.CurrentJob.HasPolice() || played.IsEndless()) DrawPolice(run);
  if (played.IsEndless()) DrawEndless(run);
  if (played.IsHeist()) DrawHeist(run);
  if (played.IsCampaign() && played.CurrentJob.Type == LevelType::Time) {
    DrawPatients(run);
    run.Add<AccidentSite>();
  }
  if (!played.IsEndless()) {  // adds the parts that need a road with an end
    run.Add<RoadCones>();
    run.Add<Billboards>();
  }
  DrawMissionToast(run.Child("MissionToast"));
  run.Add<Moonlight>();
  DrawRunHud(run);
  run.Add<TourneyPoints>();
  run.Add<RunJournal>();
  auto& results = DrawRunResults(run);
  auto& onward = run.Add<Matchmaking_Emittor>();
  // These events belong to the component that DrawRunResults returned, and the handlers to the one
  // added after it, so the connections have to wait until both exist.
  results.Rematch.Add(&onward, &Matchmaking_Emittor::StartPanel);
  results.LeadOn.Add(&onward, &Matchmaking_Emittor::Play);
}

}  // namespace classic
