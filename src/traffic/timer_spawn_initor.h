// Decides when a car comes out of a side street. It tries once every `spawnDelay` seconds, with a
// fixed chance.
#pragma once
#include "engine/math.h"
#include "engine/scene/time.h"

namespace game {

struct TimerSpawnInitor {
  float spawnDelay = 1;  // seconds between two tries
  float spawnProbability = 0;
  double lastSpawnTime = 0;

  bool TrySpawn() {
    if (engine::Time::Now() < lastSpawnTime + spawnDelay) return false;
    lastSpawnTime = engine::Time::Now();
    return engine::random::Value() < spawnProbability;
  }
};

}  // namespace game
