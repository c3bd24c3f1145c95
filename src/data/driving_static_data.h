// Values for how traffic cars drive. All of them are in "StaticData/Balance/Driving".
#pragma once
#include "data/balance_static_data.h"
#include "engine/content/record.h"

namespace game {

/// Values for CarRoute: how quickly a car reaches the speed that it wants.
struct PaceSettings {
  RECORD(PaceSettings);
  FIELD(float, braking) = 0;        // m/s²; used for obstacles and cars ahead
  FIELD(float, acceleration) = 0;   // m/s²; used when the road ahead is free
  FIELD(float, brakingToPark) = 0;  // m/s²; used to stop at the roadside
};

/// Values for Driver: when and how a driver reacts to bikes and obstacles.
struct DriverSettings {
  RECORD(DriverSettings);
  // The level's ReactionDistanceCoefficient multiplies the next two values.
  // Distance at which an oncoming car pulls over for the player, m.
  FIELD(float, reactionDistance) = 0;
  FIELD(float, reactionPerSpeed) = 0;  // added distance for each m/s of the player's speed, s
  FIELD(float, honkWhenPassed) = 0;    // chance that an overtaken driver honks
  FIELD(float, honkHeadOn) = 0;        // chance that an oncoming driver honks
  // Distance at which a driver flashes the headlights at an oncoming bike, m.
  FIELD(float, flashFrom) = 0;
  FIELD(float, honkFrom) = 0;  // distance at which a driver honks at an oncoming bike, m
  // An oncoming bike within this distance to the side counts as head-on, m.
  FIELD(float, sameLane) = 0;
  // A driver honks at an overtaking bike within this distance to the side, m.
  FIELD(float, nextLane) = 0;
  FIELD(float, keptDistance) = 0;  // distance that a driver keeps to an obstacle ahead, m
  // Steering angle of a car that pulls over, degrees. At a larger angle the car only slides. At a
  // smaller angle it hardly moves aside.
  FIELD(float, pullOverAngle) = 0;
  FIELD(Range, swerveAngle);  // degrees; used when a bike squeezes past the car
  // Brakes of a car that swerves, N m. 700 stops the car 3 m to the side. A lower value lets the
  // car cross the road.
  FIELD(float, swerveBrake) = 0;
  FIELD(float, parkingBrake) = 0;  // N m
};

/// Values for CarEnemy: what happens to a car after a hit. With the present values a wreck stops
/// within 2.3 s and 30 m on average, and never flies higher than 4 m.
struct WreckSettings {
  RECORD(WreckSettings);
  FIELD(float, knockOutImpulse) = 0;  // N s; a harder hit wrecks the car
  // Share of the car's mass; low, so that the next bike can push the wreck aside.
  FIELD(float, remainingMass) = 0;
  FIELD(float, drag) = 0;         // 1/s
  FIELD(float, angularDrag) = 0;  // 1/s
  FIELD(float, brake) = 0;        // N m
  FIELD(float, mostUp) = 0;  // highest speed upward, m/s; keeps vans from flying over the lamps
  FIELD(Range, steerAngle);  // degrees
};

struct DrivingStaticData {
  RECORD(DrivingStaticData);
  FIELD(PaceSettings, Pace);
  FIELD(DriverSettings, Driver);
  FIELD(WreckSettings, Wreck);
};

}  // namespace game
