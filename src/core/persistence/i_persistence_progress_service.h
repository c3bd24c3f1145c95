// Where the player's saved tree lives while the game runs. Ask for it on every access: it is there
// once the start has loaded it.
#pragma once
#include <memory>

namespace ads_analytics {
struct AnalyticsData;
}

namespace core {

struct PlayerData;

class IPersistenceProgressService {
 public:
  virtual ~IPersistenceProgressService() = default;

  /// Changed in place; ISaveLoadService stores it.
  virtual PlayerData& Player() = 0;
  /// Of this launch; never stored.
  virtual ads_analytics::AnalyticsData& Analytics() = 0;

  // For the start and for tests.
  virtual void SetPlayer(std::unique_ptr<PlayerData> player) = 0;
  virtual void SetAnalytics(std::unique_ptr<ads_analytics::AnalyticsData> analytics) = 0;
};

}  // namespace core
