/*
 * Adds the real time since the last tick to the player's total, once the progress is loaded.
 */
#include "ads_analytics/real_time_clock_updater.h"

#include "engine/scene/time.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void RealTimeClockUpdater::Tick() {
  if (_progress.IsLoaded())
    _progress.Player().Statistic.TotalTimePlayed += engine::Time::RealDelta();
}

}  // namespace game
