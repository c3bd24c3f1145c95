// How the cars of the traffic drive: "StaticData/Balance/Driving", which names each value.
#pragma once
#include "data/balance_static_data.h"
#include "engine/content/record.h"

namespace game {

/// For CarRoute: how soon a car is as fast as it wants to be.
struct PaceSettings {
  RECORD(PaceSettings);
  FIELD(float, braking) = 0;        // m/s²: for what is ahead of him
  FIELD(float, acceleration) = 0;   // m/s², when it is gone
  FIELD(float, brakingToPark) = 0;  // m/s²
};

/// For Driver: what he minds, and what he does about it.
struct DriverSettings {
  RECORD(DriverSettings);
  // The level's coefficient multiplies both reaches.
  FIELD(float, reactionDistance) = 0;  // m: an oncoming car in the player's way pulls over
  FIELD(float, reactionPerSpeed) = 0;  // s: the same, for each m/s of the player
  FIELD(float, honkWhenPassed) = 0;    // chance that an overtaken driver honks
  FIELD(float, honkHeadOn) = 0;        // chance that an oncoming one does
  FIELD(float, flashFrom) = 0;         // m: whoever comes head-on flashes from here
  FIELD(float, honkFrom) = 0;          // m: and honks from here
  FIELD(float, sameLane) = 0;          // m to the side: head-on
  FIELD(float, nextLane) = 0;          // m to the side: near enough to honk at
  FIELD(float, keptDistance) = 0;      // m to whatever stands on the road ahead
  FIELD(float, pullOverAngle) = 0;     // degrees; more only slides, less hardly moves it
  FIELD(Range, swerveAngle);           // degrees, when a bike squeezes past
  FIELD(float, swerveBrake) = 0;   // N m: with 700 he rests 3 m aside, with less he crosses over
  FIELD(float, parkingBrake) = 0;  // N m
};

/// For CarEnemy: what becomes of a car that is hit. Measured: at rest after 30 m and 2.3 s on
/// average, and none flies higher than 4 m.
struct WreckSettings {
  RECORD(WreckSettings);
  FIELD(float, knockOutImpulse) = 0;  // N s: a harder hit ends its drive
  FIELD(float, remainingMass) = 0;    // share: the next bike brushes a wreck aside
  FIELD(float, drag) = 0;             // 1/s
  FIELD(float, angularDrag) = 0;      // 1/s
  FIELD(float, brake) = 0;            // N m
  FIELD(float, mostUp) = 0;           // m/s; a bike throws no van over the lamps
  FIELD(Range, steerAngle);           // degrees
};

struct DrivingStaticData {
  RECORD(DrivingStaticData);
  FIELD(PaceSettings, Pace);
  FIELD(DriverSettings, Driver);
  FIELD(WreckSettings, Wreck);
};

}  // namespace game
