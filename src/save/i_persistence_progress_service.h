// Where the player's saved tree lives while the game runs. Ask for it on every access: it is there
// once the start has loaded it. A service that has to do something then (apply the settings, leave
// out the player's name) subscribes to Loaded in its Initialize().
#pragma once
#include <memory>

#include "engine/async/event.h"

namespace game {

struct AnalyticsData;
struct PlayerData;

class IPersistenceProgressService {
 public:
  virtual ~IPersistenceProgressService() = default;

  /// Whoever may be asked earlier than that tests it first.
  virtual bool IsLoaded() const = 0;
  /// Changed in place; ISaveLoadService stores it.
  virtual PlayerData& Player() = 0;
  /// Of this launch; never stored.
  virtual AnalyticsData& Analytics() = 0;

  /// The tree is there, repaired and up to date; once in a run, before any level.
  engine::Event<> Loaded;

  // For the start and for tests.
  virtual void SetPlayer(std::unique_ptr<PlayerData> player) = 0;
  virtual void SetAnalytics(std::unique_ptr<AnalyticsData> analytics) = 0;
};

}  // namespace game
