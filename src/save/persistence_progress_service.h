// Holds the player's saved progress while the game runs. Ask for it at each use. Asking before it
// is loaded throws an error. A service that must act as soon as it is loaded subscribes to Loaded
// in its Initialize().
#pragma once
#include <memory>

#include "engine/async/event.h"

namespace game {

struct AnalyticsData;
struct PlayerData;

class PersistenceProgressService {
 public:
  PersistenceProgressService();
  ~PersistenceProgressService();

  /// Test this first in code that may run before loading.
  bool IsLoaded() const { return _player != nullptr; }
  /// Returns the progress. Change it in place, then save it with ISaveLoadService.
  PlayerData& Player();
  /// Returns data about this launch. They are never saved.
  AnalyticsData& Analytics();

  /// Raised once, when the progress is loaded and repaired, before any level.
  engine::Event<> Loaded;

  // Used by the start and by tests.
  void SetPlayer(std::unique_ptr<PlayerData> player);
  void SetAnalytics(std::unique_ptr<AnalyticsData> analytics);

 private:
  std::unique_ptr<PlayerData> _player;
  std::unique_ptr<AnalyticsData> _analytics;
};

}  // namespace game
