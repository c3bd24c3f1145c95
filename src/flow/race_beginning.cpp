#include "flow/race_beginning.h"

#include "ads_analytics/send_analytic_service.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "race/race.h"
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

}  // namespace game
