// Starts events that happen once on a level when the player comes near, such as a car on the wrong
// side of the road. The level's file lists the kind, place and distance of each event
// (LevelActivities). StaticData/LevelActivity names the spawner for each kind.
#pragma once
#include "data/level_static_data.h"
#include "engine/async/task.h"
#include "engine/scene/scene.h"

namespace game {

class GameFactory;
class Race;
class StaticDataService;

/// Makes an event of a level happen, such as a car on the wrong side of the road. The event happens
/// at the place of this component's object.
class ActivitySpawner : public engine::Component {
 public:
  virtual void Spawn() = 0;
};

class LevelActivityStarter : public engine::Component {
 public:
  void Constructor(GameFactory& factory, Race& race, StaticDataService& staticData);

  /// Resets all activities for a new race.
  void Begin(const ScriptableAccident& level);
  /// Moves the activities back when a new lap begins (see WorldLoop). Activities that are over do
  /// not happen again.
  void MoveBack(float distance) { _levelStart -= distance; }

 protected:
  void OnUpdate() override;

 private:
  engine::Task<> Start(LevelActivity activity);

  GameFactory* _factory = nullptr;
  Race* _race = nullptr;
  StaticDataService* _staticData = nullptr;
  std::vector<LevelActivity> _waiting;
  float _levelStart = 0;  // start of the level, m along the road
};

}  // namespace game
