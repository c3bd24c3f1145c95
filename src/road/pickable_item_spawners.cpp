#include "road/pickable_item_spawners.h"

#include "content/game_factory.h"

namespace game {

engine::Task<> PickableItemSpawners::Spawn(float from, float to) {
  for (const auto& item : _spawned)
    if (item) item->Destroy();
  _spawned.clear();
  for (const PickablePlace& place : road->Pickables())
    if (place.position.z >= from && place.position.z <= to)
      _spawned.push_back(co_await _factory->CreatePickable(place.type, place.position));
}

}  // namespace game
