/*
 * Listens for the start of a race and then creates the finish and sets it on the road, raised by
 * the level's lift.
 */
#include "finish/race_gate.h"

#include "content/game_factory.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "race/race.h"
#include "road/level_road_service.h"

namespace game {

void RaceGate::Initialize() {
  _race.Started.Add(this, &RaceGate::PutUp);
}

void RaceGate::PutUp(bool) {
  const auto& level = _levels.ForLevel(_race.level);
  // A start at 20 with a length of 500 gives 520.
  const float distance = _race.player->transform.Position().z + level.LevelLength;
  const auto gate = _factory.CreateFinish(distance, _world.FindByName("Level"));
  _road.Place(gate->transform, {0, level.FinishLift, distance});
}

}  // namespace game
