// Which cars a level sends down its road, in which order and how far apart. Part of the level's
// data; the traffic streams take their cars from it.
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"
#include "engine/enum_names.h"

namespace game {

NAMED_ENUM(TrafficType, Forward, Backward, TwoSide);  // which ways a level's cars drive
NAMED_ENUM(LineCount, Two = 2, Three, Four, FourAndTrafficLeft, FourAndTrafficRight);
NAMED_ENUM(CarCategoryId, Unknown, SmallCar, BigCar, Ramp);
NAMED_ENUM(TrafficTypeId, Minotaurus, Peleus, Luna, Ichor, Flora, Chandra, Mimas);
NAMED_ENUM(Side, Left, Right);
NAMED_ENUM(Tailing, End, Cycle);

/// One lane change of a car.
struct SwitchLineRule {
  RECORD(SwitchLineRule);
  FIELD(float, Delay) = 15;     // s since the one before
  FIELD(float, LightTime) = 2;  // s of turn signal before the car moves
};

/// One car of the pattern.
struct SpawnOptions {
  RECORD(SpawnOptions);
  FIELD(float, SpaceAfter) = 0;  // m to the next car of the same stream
  FIELD(Side, Side) = Side::Left;
  FIELD(std::vector<SwitchLineRule>, SwitchLineRules);
  FIELD(int, Seed) = 0;  // decides kind and small sideways offset: equal seeds make twins
  /// How large the car is. The race takes it from Seed; what a file says here changes nothing.
  FIELD(CarCategoryId, CarTypeId) = CarCategoryId::Unknown;
};

struct TrafficSettings {
  RECORD(TrafficSettings);
  FIELD_AS(Tailing, Tailing, "_tailing") = Tailing::End;
  FIELD_AS(std::vector<SpawnOptions>, Options, "_options") = {
      {.SpaceAfter = 50, .Side = Side::Left}, {.SpaceAfter = 50, .Side = Side::Right}};
  FIELD(float, SpaceBeforeFirstSpawn) = 300;             // m from the level's start
  FIELD(float, SpaceBeforeFirstSpawnAlternative) = 300;  // the same, own way of a two-way road
  FIELD(float, ForwardTrafficSpeed) = 25;                // m/s
  FIELD(float, BackwardTrafficSpeed) = 25;               // m/s
  FIELD(int, TrafficSeed) = 0;
};

struct CarWithProbability {
  RECORD(CarWithProbability);
  FIELD_AS(TrafficTypeId, CarPrefab, "_carPrefab") = TrafficTypeId::Minotaurus;
  FIELD_AS(float, Probability, "_probability") = 0;  // weight; those of a catalogue add up to 100
  FIELD(CarCategoryId, CarCategoryId) = CarCategoryId::Unknown;
};

/// The kinds of cars a level draws from.
struct TrafficAsset {
  RECORD(TrafficAsset);
  FIELD_AS(std::vector<CarWithProbability>, Cars, "_cars");
};

/// What one kind of car is made from.
struct TrafficStaticData {
  RECORD(TrafficStaticData);
  FIELD(TrafficTypeId, TrafficTypeId) = TrafficTypeId::Minotaurus;
  FIELD(std::string, AssetReference);  // content address of its template
};

}  // namespace game
