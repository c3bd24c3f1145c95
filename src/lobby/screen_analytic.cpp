/*
 * Keeps one entry for each screen type in the player's statistics, raises its count and sends the
 * visit to analytics.
 */
#include "lobby/screen_analytic.h"

#include <algorithm>

#include "ads_analytics/send_analytic_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void ScreenAnalytic::Constructor(SendAnalyticService& analytics,
                                 PersistenceProgressService& progress) {
  _send = &analytics;
  _progress = &progress;
}

void ScreenAnalytic::RecordScreen() {
  auto& screens = _progress->Player().Statistic.ScreenStatistics;
  auto found = std::ranges::find(screens, screenType, &ScreenStatistic::ScreenType);
  // After the insert, found points at the new entry, so the increment below serves first and later
  // visits alike.
  if (found == screens.end()) found = screens.insert(found, {.ScreenType = screenType});
  ++found->OpeningCount;
  _send->Screen(screenType);
}

}  // namespace game
