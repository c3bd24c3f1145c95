// A stretch of road in a level that has its own traffic, coins or road works. This record changes
// how dense the level's traffic pattern is. The pattern itself is the record with the same name in
// data/traffic_settings.h.
#pragma once
#include "engine/content/record.h"

namespace game::legacy {

struct TrafficSettings {
  RECORD(TrafficSettings);
  FIELD_AS(bool, IsCoin, "_isCoin") = false;  // true if the stretch has coins instead of cars
  FIELD_AS(bool, IsObstacle, "_isObstacle") = false;  // true if an obstacle closes a lane
  FIELD(std::string, Obstacle) = "RoadWorks";  // RoadWorks, or Breakdown for a broken-down lorry
  // For obstacles: a random value between these two numbers picks the closed side. A negative value
  // is the left side. For cars: {0, 1} allows only the right side, {-1, 0} only the left side.
  FIELD(engine::Vector2, probability) = {0, 0};
  FIELD_AS(int, Start, "_start") = 0;  // m
  FIELD_AS(int, Count, "_count") = 0;  // number of cars or coins
  FIELD_AS(float, SpawnRateCoefficient, "_spawnRateCoefficient") = 1;
  // Factors of the level's traffic speed: for oncoming cars, and for cars in the player's
  // direction.
  FIELD_AS(float, LeftSpeedCoefficient, "_leftSpeedCoefficient") = 1;
  FIELD_AS(float, RightSpeedCoefficient, "_rightSpeedCoefficient") = 1;
  FIELD_AS(float, MinDistanceFromLastSpawnPos, "_minDistanceFromLastSpawned") = 0;  // m
};

}  // namespace game::legacy
