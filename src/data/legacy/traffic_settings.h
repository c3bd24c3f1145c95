// A stretch of road in a level that has its own traffic, coins or road works. It is older than the
// traffic pattern with the same name in data/traffic_settings.h, and changes how dense that pattern
// is.
#pragma once
#include "engine/content/record.h"

namespace game::legacy {

struct TrafficSettings {
  RECORD(TrafficSettings);
  FIELD_AS(bool, IsCoin, "_isCoin") = false;          // coins instead of cars
  FIELD_AS(bool, IsObstacle, "_isObstacle") = false;  // closes a lane
  FIELD(std::string, Obstacle) = "RoadWorks";         // or Breakdown, a broken-down lorry
  // For obstacles: a random value between these two picks the closed side, left if it is negative.
  // For cars: {0, 1} allows only the right side, {-1, 0} only the left.
  FIELD(engine::Vector2, probability) = {0, 0};
  FIELD_AS(int, Start, "_start") = 0;  // m
  FIELD_AS(int, Count, "_count") = 0;  // number of cars or coins
  FIELD_AS(float, SpawnRateCoefficient, "_spawnRateCoefficient") = 1;
  // Factors on the level's traffic speed, for oncoming cars and for cars with the player.
  FIELD_AS(float, LeftSpeedCoefficient, "_leftSpeedCoefficient") = 1;
  FIELD_AS(float, RightSpeedCoefficient, "_rightSpeedCoefficient") = 1;
  FIELD_AS(float, MinDistanceFromLastSpawnPos, "_minDistanceFromLastSpawned") = 0;  // m
};

}  // namespace game::legacy
