/*
 * Owns the progress and the analytics data, and hands out references to them; asking before the
 * matching setter was called throws std::logic_error.
 */
#include "save/persistence_progress_service.h"

#include <stdexcept>

#include "save/analytics_data.h"
#include "save/player_data.h"

namespace game {

// Defined here, where PlayerData and AnalyticsData are complete types, because the unique_ptr
// members need that to delete them.
PersistenceProgressService::PersistenceProgressService() = default;
PersistenceProgressService::~PersistenceProgressService() = default;

PlayerData& PersistenceProgressService::Player() {
  if (!_player) throw std::logic_error("the player's progress was asked for before it was loaded");
  return *_player;
}
AnalyticsData& PersistenceProgressService::Analytics() {
  if (!_analytics)
    throw std::logic_error("analytics data were asked for before the start made them");
  return *_analytics;
}
// Destroys any earlier progress, so references to it become invalid. Does not report Loaded.
void PersistenceProgressService::SetPlayer(std::unique_ptr<PlayerData> player) {
  _player = std::move(player);
}
void PersistenceProgressService::SetAnalytics(std::unique_ptr<AnalyticsData> analytics) {
  _analytics = std::move(analytics);
}

}  // namespace game
