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
  const auto items = _world.Find<PickableItemSpawners>();
  if (!items) return;
  const float start = _race.player->transform.Position().z;
  items->Spawn(start, start + _levels.ForLevel(_race.level).LevelLength, _race.kind.hasNitro)
      .Forget();
}

}  // namespace game
