// Where the player's saved tree lives while the game runs. Ask for it on every access: whoever does
// so before the start has loaded it gets an error that says so. A service that has to do something
// then (apply the settings, leave out the player's name) subscribes to Loaded in its Initialize().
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

  /// Whoever may be asked earlier than that tests it first.
  bool IsLoaded() const { return _player != nullptr; }
  /// Changed in place; ISaveLoadService stores it.
  PlayerData& Player();
  /// Of this launch; never stored.
  AnalyticsData& Analytics();

  /// The tree is there, repaired and up to date; once in a run, before any level.
  engine::Event<> Loaded;

  // For the start and for tests.
  void SetPlayer(std::unique_ptr<PlayerData> player);
  void SetAnalytics(std::unique_ptr<AnalyticsData> analytics);

 private:
  std::unique_ptr<PlayerData> _player;
  std::unique_ptr<AnalyticsData> _analytics;
};

}  // namespace game
