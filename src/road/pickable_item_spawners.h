// Puts coins and other items on the road. Each race gets new items.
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

/// Returns `x`, or the middle of the next lane if `x` is on the side of oncoming cars. So no item
/// lures the player into oncoming cars.
float OnOwnSide(float x, float middleLine);
/// Places `count` coins in a wave over the player's lanes, starting at `from`. Returns x and z of
/// each coin.
std::vector<engine::Vector2> CoinWave(float from, int count);

class PickableItemSpawners : public engine::Component {
 public:
  // Set by the template that builds this object.
  std::shared_ptr<const RoadLayout> road;

  void Constructor(GameFactory& factory, const LevelRoadService& level, WorldLoop& loop);

  /// Places the road's items between two distances along the road, m. Removes the items of the last
  /// race. Leaves out nitro if the bike cannot use it.
  engine::Task<> Spawn(float from, float to, bool withNitro);
  /// Adds a wave of coins (see CoinWave).
  engine::Task<> SpawnWave(float from, int count);

 private:
  engine::Task<> LayOut(float from, bool onePerFrame);
  /// Places the items again when the player begins a new lap. `distance` is the length of a lap, m.
  void MoveBack(float distance);
  engine::Task<engine::Ref<engine::SceneObject>> Put(PickableTypeId type, engine::Vector3 place);

  GameFactory* _factory = nullptr;
  const LevelRoadService* _level = nullptr;
  std::vector<engine::Ref<engine::SceneObject>> _spawned;
  float _end = 0;  // z of the end of the race, m
  bool _withNitro = false;
};

}  // namespace game
