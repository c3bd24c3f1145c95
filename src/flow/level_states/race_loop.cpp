/*
 * Updates the clock and the battles even without a player, but adds cars only relative to one.
 */
#include "flow/level_states/race_loop.h"

#include "engine/scene/scene.h"
#include "race/race.h"
#include "race/timer_service.h"
#include "rivals/battle_service.h"

namespace game::LevelStates {

void RaceLoop::Update() {
  _timer.UpdateTime();
  _battle.Update();
  if (!_race.player) return;
  const float playerAt = _race.player->transform.Position().z;
  for (const auto& stream : _traffic.Traffic()) KeepSpawning(*stream, playerAt);
}

void RaceLoop::KeepSpawning(ITraffic& stream, float playerAt) const {
  if (stream.IsSpawning()) return;
  // A stream that cannot spawn gets an offset instead of a car. With the player at 1000.5, that is
  // 1300.
  if (!stream.CanSpawn())
    return stream.AddOffset(static_cast<int>(playerAt + SpawnDistanceToPlayer));
  const auto last = stream.LastSpawnedCar();
  // With the player at 1000, a last car at 1250 brings a new one, but one at 1300 does not.
  if (!last || last->transform.Position().z - playerAt < SpawnDistanceToPlayer) stream.Spawn();
}

void RaceLoop::Exit() {
  if (_race.duelHud) _race.duelHud->Destroy();
}

}  // namespace game::LevelStates
