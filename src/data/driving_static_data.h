// Values for how traffic cars drive. All of them are in "StaticData/Balance/Driving".
#pragma once
#include "data/balance_static_data.h"
#include "engine/content/record.h"

namespace game {

/// Values for CarRoute: how quickly a car reaches the speed that it wants.
struct PaceSettings {
  RECORD(PaceSettings);
  FIELD(float, braking) = 0;        // how strongly cars brake for obstacles and other cars, m/s²
  FIELD(float, acceleration) = 0;   // how strongly cars accelerate on a free road, m/s²
  FIELD(float, brakingToPark) = 0;  // how strongly cars brake to park, m/s²
};

/// Values for Driver: when and how a driver reacts to bikes and obstacles.
struct DriverSettings {
  RECORD(DriverSettings);
  // An oncoming car pulls over for the player at this distance, m. Each level multiplies it by its
  // ReactionDistanceCoefficient.
  FIELD(float, reactionDistance) = 0;
  // For a fast player, the car pulls over earlier: at a distance of this many metres for each m/s
  // of the player's speed. Each level multiplies this distance by its ReactionDistanceCoefficient,
  // too.
  FIELD(float, reactionPerSpeed) = 0;
  FIELD(float, honkWhenPassed) = 0;  // chance that an overtaken driver honks
  FIELD(float, honkHeadOn) = 0;      // chance that an oncoming driver honks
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
  FIELD(Range, swerveAngle);  // steering angle when a bike squeezes past the car, degrees
  // Brakes of a car that swerves, N m. 700 stops the car 3 m to the side. A lower value lets the
  // car cross the road.
  FIELD(float, swerveBrake) = 0;
  FIELD(float, parkingBrake) = 0;  // brakes of a car that pulls over, N m
};

/// Values for CarEnemy: what happens to a car after a hit. With the present values a wreck stops
/// within 2.3 s and 30 m on average, and never flies higher than 4 m.
struct WreckSettings {
  RECORD(WreckSettings);
  FIELD(float, knockOutImpulse) = 0;  // a harder hit than this wrecks the car, N s
  // Mass of a wreck, as a share of the car's mass. Low, so that the next bike can push it aside.
  FIELD(float, remainingMass) = 0;
  FIELD(float, drag) = 0;         // slows a wrecked car, 1/s
  FIELD(float, angularDrag) = 0;  // slows the rotation of a wrecked car, 1/s
  FIELD(float, brake) = 0;        // brake on each wheel of a wrecked car, N m
  FIELD(float, mostUp) = 0;       // highest upward speed of a wreck, m/s; keeps it below lamps
  FIELD(Range, steerAngle);       // angle of a wreck's front wheels, degrees
};

struct DrivingStaticData {
  RECORD(DrivingStaticData);
  FIELD(PaceSettings, Pace);
  FIELD(DriverSettings, Driver);
  FIELD(WreckSettings, Wreck);
};

}  // namespace game
