#include "road/pickable_item_spawners.h"

#include "content/game_factory.h"
#include "road/lanes.h"
#include "road/level_road_service.h"

namespace game {

engine::Vector3 PickableItemSpawners::OnOwnSide(engine::Vector3 place) const {
  constexpr float FromLine = 1;  // m; whoever takes it shall not ride on the line
  if (place.x < _level->middleLine + FromLine) place.x = _level->middleLine + LaneWidth / 2;
  return place;
}

engine::Task<> PickableItemSpawners::Spawn(float from, float to, bool withNitro) {
  for (const auto& item : _spawned)
    if (item) item->Destroy();
  _spawned.clear();
  for (const PickablePlace& place : road->Pickables())
    if (place.position.z >= from && place.position.z <= to &&
        (withNitro || place.type != PickableTypeId::Nitro))
      _spawned.push_back(co_await _factory->CreatePickable(place.type, OnOwnSide(place.position)));
}

}  // namespace game
