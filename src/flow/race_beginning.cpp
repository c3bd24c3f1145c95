/*
 * Starts a race in two steps. Begin counts the race, sets up the level and changes the music, and
 * LetBikesRide later releases the bikes. The second step takes the player, the rivals and the kind
 * of race from Race, so these must be in place before it runs.
 */
#include "flow/race_beginning.h"

#include "ads_analytics/send_analytic_service.h"
#include "bike/double_tap.h"
#include "bike/level_player_path_recorder.h"
#include "bike/line_keeper.h"
#include "bike/nitro.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "flow/run_level_service.h"
#include "race/race.h"
#include "rivals/player_fighting_behaviour.h"
#include "road/red_wall_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "sound/music_service.h"

namespace game {

void RaceBeginning::Begin(int level) {
  ++_progress.Player().Progress.RaceAmount;
  _race.Begin(level);
  if (_levels.ForLevel(level).HasRedWall) _walls.Enable();
  _analytics.StartLevel();
  _music.RemoveListener();
  _music.PlayTrack(MusicTrack::Race);
}

void RaceBeginning::LetBikesRide() {
  const auto player = _race.player;
  if (!_race.kind.hasNitro) player->Get<Nitro>()->Disable();
  if (const auto fighter = player->Get<PlayerFightingBehaviour>()) fighter->Enable();
  player->Get<DoubleTap>()->Activate();
  const auto release = [&](const RaceState::Object& bike) {
    // Only needed beside opponents: each bike then stays in its lane for KeepLineDistance, 200 m.
    if (_race.kind.hasOpponents) bike->Get<LineKeeper>()->Keep(KeepLineDistance);
    bike->Get<LevelPlayerPathRecorder>()->Enable();
  };
  // A rival's reference may be empty, so it is tested. The player's is used untested and must be
  // valid.
  for (const auto& rival : _race.rivals)
    if (rival) release(rival);
  release(player);
}

}  // namespace game
