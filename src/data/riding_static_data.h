// How bikes ride. All values are in "StaticData/Balance/Riding". Forces are for a bike of 1250 kg.
// Without another unit, distances are in m, speeds in m/s and angles in degrees.
#pragma once
#include <vector>

#include "engine/content/record.h"

namespace game {

/// For CarControl: how fast and how stable a bike is.
struct RidingSettings {
  RECORD(RidingSettings);
  // --- engine
  FIELD(float, PowerMul) = 0;        // engine power; a heavier bike needs more
  FIELD(float, powerMax) = 0;        // factor on the driving force
  FIELD(float, air_resistance) = 0;  // divides the driving force above wind_drag_min_speed
  FIELD(float, wind_drag_min_speed) = 0;
  FIELD(float, driftsFrom) = 0;             // m/s sideways; slower slides cost no power
  FIELD(float, reduce_power_on_drift) = 0;  // factor on the power lost by sliding to the right
  FIELD(float, driftCostsFrom) = 0;         // m/s; below it, sliding costs no power
  FIELD(float, fullPullFrom) = 0;           // m/s; below it, the engine is weaker
  FIELD(float, leastPull) = 0;              // the weakest pull, as a share
  FIELD(float, revsUp) = 0;                 // 1/s, how fast power rises; nitro multiplies it
  FIELD(float, revsDown) = 0;               // 1/s, how fast power falls
  FIELD(float, revsLeftInFlight) = 0;  // share of power left after each physics step in the air
  // Seconds for which the throttle can be released on a free road without losing power.
  FIELD(float, forgivenRelease) = 0;
  FIELD(float, coastingPower) = 0;  // share of power with a released throttle
  FIELD(float, idlePower) = 0;

  // --- drag on the rolling bike, 1/s
  FIELD(float, drag) = 0;          // with full throttle
  FIELD(float, releasedDrag) = 0;  // released throttle, free road
  FIELD(float, crowdedDrag) = 0;   // released throttle, behind a car
  FIELD(float, keepLineDrag) = 0;  // released throttle, while the start keeps the bike in its lane
  FIELD(float, dragChange) = 0;    // 1/s, how fast the drag changes between these values
  FIELD(float, thickAirFrom) = 0;  // m/s; above it, drag grows
  FIELD(float, thickAir) = 0;      // added for each m/s above that
  // 1/m. With 0.1 the road counts as free if the next car is 10 m beyond the safe distance.
  FIELD(float, freeRoad) = 0;

  // --- brakes
  FIELD(float, brakePower) = 0;
  FIELD(float, brakeDivePower) = 0;  // pushes the nose down
  FIELD(float, brakeShare) = 0;      // share of brakePower for each front wheel
  FIELD(float, brakeTorque) = 0;     // N m on each front wheel
  FIELD(float, softBrakes) = 0;      // s/m; with 0.1 the brakes are weaker below 10 m/s
  FIELD(float, coastingBrake) = 0;   // N, slows a bike whose throttle is released
  FIELD(float, coastingSpeed) = 0;   // factor on the traffic's speed; slower bikes roll freely

  // --- tyres
  FIELD(float, friction_update_speed) = 0;  // 1/s, how fast grip changes
  // Factor on rear grip when a slow bike stands at an angle to the road.
  FIELD(float, friction_startup_drift_mul) = 0;
  FIELD(float, acrossFrom) = 0;    // 1/degree; with 0.05 that begins at 20 degrees
  FIELD(float, slowUntil) = 0;     // s/m; with 0.1 it fades out between 10 and 20 m/s
  FIELD(float, fullGripFrom) = 0;  // m/s; below it, grip is lower
  FIELD(float, leastGrip) = 0;     // the lowest grip, as a share
  FIELD(float, fallenGrip) = 0;    // share of grip for a bike that lies on its side
  FIELD(float, fallenFrom) = 0;    // 1/degree; with 0.022 that begins at 45 degrees

  // --- balance
  FIELD(float, stabilizeYFromAngle) = 0;  // smaller errors are not corrected
  FIELD(float, stabilizeZFromAngle) = 0;
  FIELD(float, stabilizationTorque) = 0;
  FIELD(float, strongestTurn) = 0;  // N m s for each kg, the strongest correction
  FIELD(float, leanBySteerAngleMul) = 0;
  FIELD(float, leaningMaxAngle) = 0;
  FIELD(float, leaningFlipSpeedXCoeff) = 0;
  FIELD(float, levelsInFlight) = 0;             // 1/s, how fast a flying bike becomes level
  FIELD(float, rigidbodyMaxRotationSpeed) = 0;  // rad/s
  FIELD(float, looseAngularDrag) = 0;           // 1/s, right after a collision; less lets it spin
  // 1/s, how fast the bike steadies after a collision.
  FIELD(float, motorcycleWobblingReductionSpeed) = 0;
  FIELD(float, motorcycleWobblingReductionDelay) = 0;
  FIELD(float, firstPersonAngularDrag) = 0;

  FIELD(float, emptyDrag) = 0;  // 1/s, for a bike without a rider
  FIELD(float, emptyAngularDrag) = 0;

  FIELD(engine::Vector3, centerOfMass) = {0, 0, 0};  // m; low, to keep the bike upright
  FIELD(engine::Vector3, inertia) = {0, 0, 0};       // kg m² around the right, up and forward axes

  // --- sound
  FIELD(float, enginePitchFactor) = 0;
};

/// For CarSteer: how a bike keeps its distance to cars, and how it steers to its target.
struct SteeringSettings {
  RECORD(SteeringSettings);
  FIELD(float, safe_distance_default) = 0;   // the shortest safe distance
  FIELD(float, safe_distance_mul) = 0;       // added for each m/s above the traffic's speed
  FIELD(float, safe_distance_opposite) = 0;  // factor on the oncoming side
  FIELD(float, follow_distance_min) = 0;
  // A bike follows the car ahead if it is farther than this from the middle of the road.
  FIELD(float, followZoneX) = 0;
  FIELD(float, far_danger_dist_max) = 0;
  FIELD(float, mid_danger_dist_max) = 0;
  FIELD(float, speedOfActionMinimum) = 0;
  FIELD(float, speedOfActionSpeedMul) = 0;
  FIELD(float, offsetRandomRange) = 0;
  FIELD(float, laneDeviationRange) = 0;  // m
  FIELD(float, laneDeviationShift) = 0;
  FIELD(float, steer_max) = 0;
  FIELD(float, mostSideSpeed) = 0;    // m/s; keeps a fast swipe from overshooting
  FIELD(float, align_intensity) = 0;  // how strongly the bike turns straight ahead
  FIELD(float, counterSteerRecoverySpeed) = 0;
  FIELD(engine::Vector3, sensor) = {0, 0, 0};  // position on the bike from which it aims
};

/// For Upgrades: a bike's abilities at a number of points. The first three values depend on Speed,
/// the others on Handle.
struct UpgradeRow {
  RECORD(UpgradeRow);
  FIELD(float, enginePower) = 0;
  FIELD(float, enginePitch) = 0;
  FIELD(float, engineVolume) = 0;
  FIELD(float, grip) = 0;
  FIELD(float, drift) = 0;  // how much power is lost while sliding
  FIELD(float, skidSound) = 0;
  FIELD(float, brakes) = 0;
  FIELD(float, suspensionWidth) = 0;
  FIELD(float, suspensionLength) = 0;
  FIELD(float, suspensionSpring) = 0;
  FIELD(float, suspensionDamping) = 0;
};

struct RidingStaticData {
  RECORD(RidingStaticData);
  FIELD(RidingSettings, Bike);
  FIELD(SteeringSettings, Steering);
  /// One row for each number of points, from 0 to the best bike.
  FIELD(std::vector<UpgradeRow>, Upgrades);
};

}  // namespace game
