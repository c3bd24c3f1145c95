#include "road/pickable_item_spawners.h"

#include "content/game_factory.h"
#include "road/lanes.h"
#include "road/level_road_service.h"
#include "road/world_loop.h"

namespace game {

void PickableItemSpawners::Constructor(GameFactory& factory, const LevelRoadService& level,
                                       WorldLoop& loop) {
  _factory = &factory;
  _level = &level;
  loop.Moved.Add(this, &PickableItemSpawners::MoveBack);
}

engine::Vector3 PickableItemSpawners::OnOwnSide(engine::Vector3 place) const {
  constexpr float FromLine = 1;  // m; whoever takes it shall not ride on the line
  if (place.x < _level->middleLine + FromLine) place.x = _level->middleLine + LaneWidth / 2;
  return place;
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
  constexpr float Apart = 10, Wave = 240, Reach = 2;  // m
  for (int i = 0; i < count; ++i) {
    const float way = Apart * static_cast<float>(i), z = from + way;
    const float x = Reach * std::cos(way / Wave * 2 * engine::Pi);
    _spawned.push_back(co_await _factory->CreatePickable(PickableTypeId::Coins,
                                                         OnOwnSide({x, road->Height(z), z})));
  }
}

engine::Task<> PickableItemSpawners::LayOut(float from, bool isInNoHurry) {
  const float end = _end;
  for (const PickablePlace& place : road->Pickables()) {
    const bool isWanted = _withNitro || place.type != PickableTypeId::Nitro;
    if (place.position.z < from || place.position.z > _end || !isWanted) continue;
    _spawned.push_back(co_await _factory->CreatePickable(place.type, OnOwnSide(place.position)));
    if (!isInNoHurry) continue;
    co_await engine::EndOfFrame();
    if (_end != end) co_return;  // a new race, or the next round, lays out its own
  }
}

void PickableItemSpawners::MoveBack(float way) {
  for (const auto& item : _spawned)
    if (item && item->transform.Position().z < 0) item->Destroy();
  std::erase_if(_spawned, [](const auto& item) { return !item || item->IsDying(); });
  _end -= way;
  LayOut(RoadLayout::Again, true).Forget();  // up to here they lie there already
}

}  // namespace game
