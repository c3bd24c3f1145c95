// Holds the player's progress while the game runs. Ask for the progress each time you need it.
// Asking before it is loaded throws an error. If a service needs the progress as soon as it is
// loaded, subscribe to Loaded in Initialize().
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

  /// True if the progress is loaded. Check this first in code that may run earlier.
  bool IsLoaded() const { return _player != nullptr; }
  /// Returns the player's progress. Change it directly, and then save it with ISaveLoadService.
  PlayerData& Player();
  /// Returns data about the present run of the game. They are never saved.
  AnalyticsData& Analytics();

  /// Reported once, when the progress is loaded and repaired. This happens before any level starts.
  engine::Event<> Loaded;

  // Used by the start and by tests.
  void SetPlayer(std::unique_ptr<PlayerData> player);
  void SetAnalytics(std::unique_ptr<AnalyticsData> analytics);

 private:
  std::unique_ptr<PlayerData> _player;
  std::unique_ptr<AnalyticsData> _analytics;
};

}  // namespace game
