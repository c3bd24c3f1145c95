// Holds the player's progress while the game runs. Ask for the progress each time you need it,
// instead of keeping a reference. Asking throws an error if the progress is not loaded yet. A
// service that needs the progress at the start of the game listens to Loaded.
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

  /// True after the progress was loaded. Check this in code that may run before that.
  bool IsLoaded() const { return _player != nullptr; }
  /// Returns the player's progress. Change it directly, and then save it with ISaveLoadService.
  PlayerData& Player();
  /// Returns data for analytics, which are never saved.
  AnalyticsData& Analytics();

  /// Reported once, when the progress is loaded, before any level starts.
  engine::Event<> Loaded;

  // Only for the start of the game and for tests.
  void SetPlayer(std::unique_ptr<PlayerData> player);
  void SetAnalytics(std::unique_ptr<AnalyticsData> analytics);

 private:
  std::unique_ptr<PlayerData> _player;
  std::unique_ptr<AnalyticsData> _analytics;
};

}  // namespace game
