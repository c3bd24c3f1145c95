// Puts a level's things to collect on its road, anew for each race.
#pragma once
#include <memory>
#include <vector>

#include "engine/async/task.h"
#include "engine/scene/scene.h"
#include "road/road_layout.h"

namespace game {

class GameFactory;
class LevelRoadService;
class WorldLoop;

/// Nothing lures anybody into the lanes of those who come toward him. x
float OnOwnSide(float x, float middleLine);
/// So many coins in a wave over the player's lanes, beginning at z: x and z of each.
std::vector<engine::Vector2> CoinWave(float from, int count);

class PickableItemSpawners : public engine::Component {
 public:
  // Set by the template.
  std::shared_ptr<const RoadLayout> road;

  void Constructor(GameFactory& factory, const LevelRoadService& level, WorldLoop& loop);

  /// Between these two places along the road, m. What is left of the last race goes. Nitro lies
  /// there only for somebody who can use it.
  engine::Task<> Spawn(float from, float to, bool withNitro);
  /// See CoinWave.
  engine::Task<> SpawnWave(float from, int count);

 private:
  engine::Task<> LayOut(float from, bool isInNoHurry);
  /// One round of the road lies behind the player: its things come again.
  void MoveBack(float way);
  engine::Task<engine::Ref<engine::SceneObject>> Put(PickableTypeId type, engine::Vector3 place);

  GameFactory* _factory = nullptr;
  const LevelRoadService* _level = nullptr;
  std::vector<engine::Ref<engine::SceneObject>> _spawned;
  float _end = 0;  // z
  bool _withNitro = false;
};

}  // namespace game
