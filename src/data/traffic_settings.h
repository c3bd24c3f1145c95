// The traffic pattern of a level: which cars come, in which order, and how far apart. TrafficStream
// creates the cars of this pattern.
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"
#include "engine/enum_names.h"

namespace game {

NAMED_ENUM(TrafficType, Forward, Backward, TwoSide);  // directions in which cars drive
NAMED_ENUM(LineCount, Two = 2, Three, Four, FourAndTrafficLeft, FourAndTrafficRight);
NAMED_ENUM(CarCategoryId, Unknown, SmallCar, BigCar, Ramp);
NAMED_ENUM(TrafficTypeId, Minotaurus, Peleus, Luna, Ichor, Flora, Chandra, Mimas);
NAMED_ENUM(Side, Left, Right);
NAMED_ENUM(Tailing, End, Cycle);

/// Says when a car changes lane. A car with several rules follows them one after the other.
struct SwitchLineRule {
  RECORD(SwitchLineRule);
  FIELD(float, Delay) = 15;     // time for which the car first stays in its lane, s
  FIELD(float, LightTime) = 2;  // time for which the car blinks before it changes lane, s
};

/// One car in the traffic pattern of a level.
struct SpawnOptions {
  RECORD(SpawnOptions);
  FIELD(float, SpaceAfter) = 0;  // m to the next car in the same direction
  FIELD(game::Side, Side) = Side::Left;
  FIELD(std::vector<SwitchLineRule>, SwitchLineRules);
  // Decides the kind of car and a small offset to the side. The same seed always gives the same
  // car.
  FIELD(int, Seed) = 0;
  /// The car's size. The race sets it from Seed. The value in the file is ignored.
  FIELD(CarCategoryId, CarTypeId) = CarCategoryId::Unknown;
};

struct TrafficSettings {
  RECORD(TrafficSettings);
  FIELD_AS(game::Tailing, Tailing, "_tailing") = Tailing::End;
  FIELD_AS(std::vector<SpawnOptions>, Options, "_options") = {
      {.SpaceAfter = 50, .Side = Side::Left}, {.SpaceAfter = 50, .Side = Side::Right}};
  // Metres from the start to the first car. On two-way roads, to the first oncoming car.
  FIELD(float, SpaceBeforeFirstSpawn) = 300;
  // Only for two-way roads: metres from the start to the first car on the player's side.
  FIELD(float, SpaceBeforeFirstSpawnAlternative) = 300;
  FIELD(float, ForwardTrafficSpeed) = 25;   // speed of cars in the player's direction, m/s
  FIELD(float, BackwardTrafficSpeed) = 25;  // speed of oncoming cars, m/s
  FIELD(int, TrafficSeed) = 0;
};

struct CarWithProbability {
  RECORD(CarWithProbability);
  FIELD_AS(TrafficTypeId, CarPrefab, "_carPrefab") = TrafficTypeId::Minotaurus;
  FIELD_AS(float, Probability, "_probability") = 0;  // percent of the cars that are of this kind
  FIELD(game::CarCategoryId, CarCategoryId) = CarCategoryId::Unknown;
};

/// A list of the kinds of cars that a level can use.
struct TrafficAsset {
  RECORD(TrafficAsset);
  FIELD_AS(std::vector<CarWithProbability>, Cars, "_cars");
};

/// The template of one kind of car.
struct TrafficStaticData {
  RECORD(TrafficStaticData);
  FIELD(game::TrafficTypeId, TrafficTypeId) = TrafficTypeId::Minotaurus;
  FIELD(std::string, AssetReference);  // content address of the car's template
};

}  // namespace game
