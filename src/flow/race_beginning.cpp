#include "flow/race_beginning.h"

#include "ads_analytics/send_analytic_service.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "race/timer_service.h"
#include "road/red_wall_service.h"
#include "save/analytics_data.h"
#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"
#include "sound/music_service.h"

namespace game {

void RaceBeginning::Begin(int level) {
  ++_progress.Player().Progress.RaceAmount;
  auto& analytics = _progress.Analytics();
  analytics.ContinueCountOnCurrentLevel = 0;
  analytics.NitroActivationCount = 0;
  analytics.CollisionsCount = 0;
  analytics.FirstRivalFinishTime = 0;
  analytics.HasBoostOnDragRace = false;
  _timer.Reset();
  _timer.Play();
  if (_levels.ForLevel(level).HasRedWall) _walls.Enable();
  _analytics.StartLevel();
  _music.RemoveListener();
  _music.PlayTrack(MusicTrack::Race);
}

}  // namespace game
