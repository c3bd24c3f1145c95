// How traffic cars drive. All values are in "StaticData/Balance/Driving".
#pragma once
#include "data/balance_static_data.h"
#include "engine/content/record.h"

namespace game {

/// For CarRoute: how quickly a car reaches the speed it wants.
struct PaceSettings {
  RECORD(PaceSettings);
  FIELD(float, braking) = 0;        // m/s², for something ahead
  FIELD(float, acceleration) = 0;   // m/s², once the road is free
  FIELD(float, brakingToPark) = 0;  // m/s², to stop at the roadside
};

/// For Driver: when a driver reacts to bikes and obstacles, and how.
struct DriverSettings {
  RECORD(DriverSettings);
  // The level's ReactionDistanceCoefficient multiplies the next two values.
  FIELD(float, reactionDistance) = 0;  // m at which an oncoming car pulls over for the player
  FIELD(float, reactionPerSpeed) = 0;  // s; adds distance for a faster player
  FIELD(float, honkWhenPassed) = 0;    // chance that an overtaken driver honks
  FIELD(float, honkHeadOn) = 0;        // chance that an oncoming driver honks
  FIELD(float, flashFrom) = 0;         // m at which a driver flashes at an oncoming bike
  FIELD(float, honkFrom) = 0;          // m at which the driver honks at it
  FIELD(float, sameLane) = 0;          // m sideways that count as head-on
  FIELD(float, nextLane) = 0;          // m sideways that are close enough to honk
  FIELD(float, keptDistance) = 0;      // m to keep to an obstacle ahead
  // Degrees. At a larger angle the car only slides, at a smaller one it hardly moves aside.
  FIELD(float, pullOverAngle) = 0;
  FIELD(Range, swerveAngle);           // degrees, when a bike squeezes past
  FIELD(float, swerveBrake) = 0;       // N m; 700 stops the car 3 m aside, less lets it cross over
  FIELD(float, parkingBrake) = 0;  // N m
};

/// For CarEnemy: what happens to a car that is hit. With the shipped values a wreck stops within
/// 2.3 s and 30 m on average, and never flies higher than 4 m.
struct WreckSettings {
  RECORD(WreckSettings);
  FIELD(float, knockOutImpulse) = 0;  // N s; a harder hit wrecks the car
  FIELD(float, remainingMass) = 0;    // share, so that the next bike pushes a wreck aside
  FIELD(float, drag) = 0;             // 1/s
  FIELD(float, angularDrag) = 0;      // 1/s
  FIELD(float, brake) = 0;            // N m
  FIELD(float, mostUp) = 0;           // m/s upward, so that no van flies over the lamps
  FIELD(Range, steerAngle);           // degrees
};

struct DrivingStaticData {
  RECORD(DrivingStaticData);
  FIELD(PaceSettings, Pace);
  FIELD(DriverSettings, Driver);
  FIELD(WreckSettings, Wreck);
};

}  // namespace game
