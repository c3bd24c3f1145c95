// A stretch of a level's road with a traffic of its own, or with road works. It is older than the
// pattern of the same name (data/traffic_settings.h), and changes how dense that one is.
#pragma once
#include "engine/content/record.h"

namespace game::legacy {

struct TrafficSettings {
  RECORD(TrafficSettings);
  FIELD_AS(bool, IsCoin, "_isCoin") = false;          // coins in place of cars
  FIELD_AS(bool, IsObstacle, "_isObstacle") = false;  // a lane is closed
  FIELD(std::string, Obstacle) = "RoadWorks";         // by what: RoadWorks or Breakdown, a lorry
  // A draw between them: its sign is the side that is closed. For cars: {0, 1} leaves only those of
  // the right side, {-1, 0} those of the left.
  FIELD(engine::Vector2, probability) = {0, 0};
  FIELD_AS(int, Start, "_start") = 0;  // m
  FIELD_AS(int, Count, "_count") = 0;  // cars, or coins
  FIELD_AS(float, SpawnRateCoefficient, "_spawnRateCoefficient") = 1;
  // Times as fast as the level's: whoever comes toward the player, and whoever drives his way.
  FIELD_AS(float, LeftSpeedCoefficient, "_leftSpeedCoefficient") = 1;
  FIELD_AS(float, RightSpeedCoefficient, "_rightSpeedCoefficient") = 1;
  FIELD_AS(float, MinDistanceFromLastSpawnPos, "_minDistanceFromLastSpawned") = 0;  // m
};

}  // namespace game::legacy
