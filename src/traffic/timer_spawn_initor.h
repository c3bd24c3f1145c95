// Sends a car out of a side street now and then: each second chance says whether one comes.
#pragma once
#include "engine/math.h"
#include "engine/scene/time.h"

namespace game {

struct TimerSpawnInitor {
  float spawnDelay = 1;  // s from one try to the next
  float spawnProbability = 0;
  double lastSpawnTime = 0;

  bool TrySpawn() {
    if (engine::Time::Now() < lastSpawnTime + spawnDelay) return false;
    lastSpawnTime = engine::Time::Now();
    return engine::random::Value() < spawnProbability;
  }
};

}  // namespace game
