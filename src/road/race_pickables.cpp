#include "road/race_pickables.h"

#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "engine/scene/scene.h"
#include "race/race.h"
#include "road/pickable_item_spawners.h"

namespace game {

void RacePickables::Initialize() {
  _race.Started.Add(this, &RacePickables::LayOut);
}

void RacePickables::LayOut(bool) {
  if (const auto items = _world.Find<PickableItemSpawners>()) Spawn(items).Forget();
}

/// Places the items that belong to the road. Also places a wavy line of coins where the level
/// has coins instead of cars.
engine::Task<> RacePickables::Spawn(engine::Ref<PickableItemSpawners> items) {
  const ScriptableAccident& level = _levels.ForLevel(_race.level);
  const float start = _race.player->transform.Position().z;
  // Items closer to the finish than this would only fly past the camera that shows the winner, m.
  constexpr float FreeLength = 10;
  co_await items->Spawn(start, start + level.LevelLength - FreeLength, _race.kind.hasNitro);
  const auto levelStart = static_cast<float>(level.StartDistance);
  for (const legacy::TrafficSettings& stretch : level.TrafficSettings)
    if (stretch.IsCoin && items)
      co_await items->SpawnWave(levelStart + static_cast<float>(stretch.Start), stretch.Count);
}

}  // namespace game
