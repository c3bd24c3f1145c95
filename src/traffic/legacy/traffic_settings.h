// The older description of a level's traffic, stretch by stretch.
#pragma once
#include "engine/content/record.h"

namespace traffic::legacy {

struct TrafficSettings {
  RECORD(TrafficSettings);
  FIELD_AS(bool, IsCoin, "_isCoin") = false;          // coins in place of cars
  FIELD_AS(bool, IsObstacle, "_isObstacle") = false;  // a standing obstacle
  FIELD(engine::Vector2, probability) = { 0, 0 };     // a draw between them: its sign is the side
  FIELD_AS(int, Start, "_start") = 0;                 // m
  FIELD_AS(int, Count, "_count") = 0;                 // cars
  FIELD_AS(float, SpawnRateCoefficient, "_spawnRateCoefficient") = 1;
  FIELD_AS(float, LeftSpeedCoefficient, "_leftSpeedCoefficient") = 1;
  FIELD_AS(float, RightSpeedCoefficient, "_rightSpeedCoefficient") = 1;
  FIELD_AS(float, MinDistanceFromLastSpawnPos, "_minDistanceFromLastSpawned") = 0;  // m
};

}  // namespace traffic::legacy
