// What happens but once on a level, when the player comes near its place: a driver on the wrong
// side, say. The level's file names kind, place and distance (LevelActivities), and
// StaticData/LevelActivity which spawner each kind has.
#pragma once
#include "data/level_static_data.h"
#include "engine/async/task.h"
#include "engine/scene/scene.h"

namespace game {

class GameFactory;
class Race;
class StaticDataService;

/// Stands at the place of its activity.
class ActivitySpawner : public engine::Component {
 public:
  virtual void Spawn() = 0;
};

class LevelActivityStarter : public engine::Component {
 public:
  void Constructor(GameFactory& factory, Race& race, StaticDataService& staticData);

  /// None has happened yet.
  void Begin(const ScriptableAccident& level);
  /// The world has moved back by one round of the road; they do not come again.
  void MoveBack(float way) { _levelStart -= way; }

 protected:
  void OnUpdate() override;

 private:
  engine::Task<> Start(LevelActivity activity);

  GameFactory* _factory = nullptr;
  Race* _race = nullptr;
  StaticDataService* _staticData = nullptr;
  std::vector<LevelActivity> _waiting;
  float _levelStart = 0;  // m along the road
};

}  // namespace game
