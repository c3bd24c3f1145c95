// Settings for one stretch of a level's road: it has more or fewer cars than usual, or coins, or a
// closed lane. The usual traffic is in the record with the same name in data/traffic_settings.h.
#pragma once
#include "engine/content/record.h"

namespace game::legacy {

struct TrafficSettings {
  RECORD(TrafficSettings);
  FIELD_AS(bool, IsCoin, "_isCoin") = false;  // true if the stretch has coins instead of cars
  FIELD_AS(bool, IsObstacle, "_isObstacle") = false;  // true if an obstacle closes a lane
  FIELD(std::string, Obstacle) = "RoadWorks";  // RoadWorks, or Breakdown for a broken-down lorry
  // Where cars appear: {-1, 0} is the left side of the road, {0, 1} the right side, {-1, 1} both
  // sides. An obstacle closes the left or the right side; with {-1, 1}, the side is random. With
  // {0, 0}, cars appear on both sides, and an obstacle closes the right side.
  FIELD(engine::Vector2, probability) = {0, 0};
  FIELD_AS(int, Start, "_start") = 0;  // the stretch begins this many m after the start of the race
  FIELD_AS(int, Count, "_count") = 0;  // number of cars or coins
  FIELD_AS(float, SpawnRateCoefficient, "_spawnRateCoefficient") = 1;
  // The level's traffic speed is multiplied by these values. The first is for oncoming cars, the
  // second for cars in the player's direction.
  FIELD_AS(float, LeftSpeedCoefficient, "_leftSpeedCoefficient") = 1;
  FIELD_AS(float, RightSpeedCoefficient, "_rightSpeedCoefficient") = 1;
  // Least distance from one car to the next, m.
  FIELD_AS(float, MinDistanceFromLastSpawnPos, "_minDistanceFromLastSpawned") = 0;
};

}  // namespace game::legacy
