#include "road/pickable_item_spawners.h"

#include "content/game_factory.h"
#include "road/lanes.h"
#include "road/level_road_service.h"
#include "road/world_loop.h"

namespace game {

float OnOwnSide(float x, float middleLine) {
  constexpr float LeastDistance = 1;  // least distance from the yellow line to an item, m
  return x < middleLine + LeastDistance ? middleLine + LaneWidth / 2 : x;
}

std::vector<engine::Vector2> CoinWave(float from, int count) {
  constexpr float CoinSpacing = 10;   // m
  constexpr float WaveLength = 240;   // the line of coins swings left and back in this distance, m
  constexpr float WaveHalfWidth = 2;  // the line of coins swings this far to either side, m
  std::vector<engine::Vector2> places;
  for (int i = 0; i < count; ++i) {
    const float distance = CoinSpacing * static_cast<float>(i);
    places.push_back(
        {WaveHalfWidth * std::cos(distance / WaveLength * 2 * engine::Pi), from + distance});
  }
  return places;
}

void PickableItemSpawners::Constructor(GameFactory& factory, const LevelRoadService& level,
                                       WorldLoop& loop) {
  _factory = &factory;
  _level = &level;
  loop.Moved.Add(this, &PickableItemSpawners::MoveBack);
}

engine::Task<engine::Ref<engine::SceneObject>> PickableItemSpawners::Put(PickableTypeId type,
                                                                         engine::Vector3 place) {
  place.x = OnOwnSide(place.x, _level->middleLine);
  return _factory->CreatePickable(type, place);
}

engine::Task<> PickableItemSpawners::Spawn(float from, float to, bool withNitro) {
  for (const auto& item : _spawned)
    if (item) item->Destroy();
  _spawned.clear();
  _end = to;
  _withNitro = withNitro;
  co_await LayOut(from, false);
}

engine::Task<> PickableItemSpawners::SpawnWave(float from, int count) {
  for (const engine::Vector2 place : CoinWave(from, count))
    _spawned.push_back(
        co_await Put(PickableTypeId::Coins, {place.x, road->Height(place.y), place.y}));
}

engine::Task<> PickableItemSpawners::LayOut(float from, bool onePerFrame) {
  const float end = _end;
  for (const PickablePlace& place : road->Pickables()) {
    const bool isWanted = _withNitro || place.type != PickableTypeId::Nitro;
    if (place.position.z < from || place.position.z > _end || !isWanted) continue;
    _spawned.push_back(co_await Put(place.type, place.position));
    if (!onePerFrame) continue;
    co_await engine::EndOfFrame();
    if (_end != end) co_return;  // stops, because a new race or lap places its own items
  }
}

void PickableItemSpawners::MoveBack(float distance) {
  for (const auto& item : _spawned)
    if (item && item->transform.Position().z < 0) item->Destroy();
  std::erase_if(_spawned, [](const auto& item) { return !item || item->IsDying(); });
  _end -= distance;
  // Places no items at the start of the new lap. They are already there, because the player has
  // seen them ahead at the end of the last lap.
  LayOut(RoadLayout::Again, true).Forget();
}

}  // namespace game
