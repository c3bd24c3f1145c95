// Values for how bikes ride. All of them are in "StaticData/Balance/Riding". Forces are for a bike
// of 1250 kg. Where no unit is given, distances are in m, speeds in m/s and angles in degrees.
#pragma once
#include <vector>

#include "engine/content/record.h"

namespace game {

/// Values for CarControl: how fast and how stable a bike is.
struct RidingSettings {
  RECORD(RidingSettings);
  // --- engine
  FIELD(float, PowerMul) = 0;        // power of the engine; a heavier bike needs more
  FIELD(float, powerMax) = 0;        // factor of the driving force
  FIELD(float, air_resistance) = 0;  // divides the driving force above wind_drag_min_speed
  FIELD(float, wind_drag_min_speed) = 0;
  FIELD(float, driftsFrom) = 0;  // m/s to the side; a slower slide costs no power
  // Factor of the power that is lost by sliding to the right.
  FIELD(float, reduce_power_on_drift) = 0;
  FIELD(float, driftCostsFrom) = 0;  // m/s; a slower bike loses no power by sliding
  FIELD(float, fullPullFrom) = 0;    // m/s; at a lower speed the engine is weaker
  FIELD(float, leastPull) = 0;       // least force of the engine, as a share
  FIELD(float, revsUp) = 0;          // how fast power rises, 1/s; nitro multiplies this
  FIELD(float, revsDown) = 0;        // how fast power falls, 1/s
  // Share of power that is left after each physics step in the air.
  FIELD(float, revsLeftInFlight) = 0;
  // The throttle can be closed for this long on a free road without losing power, s.
  FIELD(float, forgivenRelease) = 0;
  FIELD(float, coastingPower) = 0;  // share of power with closed throttle
  FIELD(float, idlePower) = 0;

  // --- drag of the rolling bike, 1/s
  FIELD(float, drag) = 0;          // drag at full throttle
  FIELD(float, releasedDrag) = 0;  // drag with closed throttle on a free road
  FIELD(float, crowdedDrag) = 0;   // drag with closed throttle behind a car
  // Drag with closed throttle while the bike is held in its lane after the start.
  FIELD(float, keepLineDrag) = 0;
  FIELD(float, dragChange) = 0;    // how fast the drag changes between these values, 1/s
  FIELD(float, thickAirFrom) = 0;  // m/s; above this speed the drag grows
  FIELD(float, thickAir) = 0;      // added drag for each m/s above thickAirFrom
  // 1/m; with 0.1, the road counts as free if the next car is 10 m beyond the safe distance.
  FIELD(float, freeRoad) = 0;

  // --- brakes
  FIELD(float, brakePower) = 0;
  FIELD(float, brakeDivePower) = 0;  // pushes the front of the bike down
  FIELD(float, brakeShare) = 0;      // share of brakePower for each front wheel
  FIELD(float, brakeTorque) = 0;     // N m on each front wheel
  FIELD(float, softBrakes) = 0;      // s/m; with 0.1, the brakes are weaker below 10 m/s
  FIELD(float, coastingBrake) = 0;   // N; slows a bike with closed throttle
  // Factor of the traffic's speed; a slower bike rolls without braking.
  FIELD(float, coastingSpeed) = 0;

  // --- tyres
  FIELD(float, friction_update_speed) = 0;  // how fast the grip changes, 1/s
  // Factor of the rear wheel's grip when a slow bike stands at an angle to the road.
  FIELD(float, friction_startup_drift_mul) = 0;
  // The factor above applies from this angle on, 1/degree; 0.05 is 20 degrees.
  FIELD(float, acrossFrom) = 0;
  FIELD(float, slowUntil) = 0;  // s/m; with 0.1, the factor above fades out between 10 and 20 m/s
  FIELD(float, fullGripFrom) = 0;  // m/s; a slower bike has less grip
  FIELD(float, leastGrip) = 0;     // least grip, as a share
  FIELD(float, fallenGrip) = 0;    // share of grip for a bike that lies on its side
  // `fallenGrip` applies from this angle on, 1/degree; 0.022 is 45 degrees.
  FIELD(float, fallenFrom) = 0;

  // --- balance
  FIELD(float, stabilizeYFromAngle) = 0;  // degrees; smaller angles are not corrected
  FIELD(float, stabilizeZFromAngle) = 0;
  FIELD(float, stabilizationTorque) = 0;
  FIELD(float, strongestTurn) = 0;  // strongest correction, N m s for each kg
  FIELD(float, leanBySteerAngleMul) = 0;
  FIELD(float, leaningMaxAngle) = 0;
  FIELD(float, leaningFlipSpeedXCoeff) = 0;
  FIELD(float, levelsInFlight) = 0;             // how fast a flying bike becomes level, 1/s
  FIELD(float, rigidbodyMaxRotationSpeed) = 0;  // rad/s
  // Drag of the bike's rotation right after a collision, 1/s. A lower value lets the bike spin.
  FIELD(float, looseAngularDrag) = 0;
  // How fast the bike becomes steady after a collision, 1/s.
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

/// Values for CarSteer: how a bike keeps its distance to cars, and how it steers to its target.
struct SteeringSettings {
  RECORD(SteeringSettings);
  FIELD(float, safe_distance_default) = 0;  // the shortest safe distance
  // m added to the safe distance for each m/s above the traffic's speed.
  FIELD(float, safe_distance_mul) = 0;
  // Factor of the safe distance in the lane of oncoming cars.
  FIELD(float, safe_distance_opposite) = 0;
  FIELD(float, follow_distance_min) = 0;
  // A bike follows the car ahead if the bike is farther than this from the middle of the road.
  FIELD(float, followZoneX) = 0;
  FIELD(float, far_danger_dist_max) = 0;
  FIELD(float, mid_danger_dist_max) = 0;
  FIELD(float, speedOfActionMinimum) = 0;
  FIELD(float, speedOfActionSpeedMul) = 0;
  FIELD(float, offsetRandomRange) = 0;
  FIELD(float, laneDeviationRange) = 0;  // m
  FIELD(float, laneDeviationShift) = 0;
  FIELD(float, steer_max) = 0;
  FIELD(float, mostSideSpeed) = 0;    // m/s; keeps the bike from overshooting after a fast swipe
  FIELD(float, align_intensity) = 0;  // how strongly the bike turns to face straight ahead
  FIELD(float, counterSteerRecoverySpeed) = 0;
  FIELD(engine::Vector3, sensor) = {0, 0, 0};  // point on the bike from which it aims at its target
};

/// Values for Upgrades: what a bike can do with a number of points. The first three values depend
/// on Speed points, the others on Handle points.
struct UpgradeRow {
  RECORD(UpgradeRow);
  FIELD(float, enginePower) = 0;
  FIELD(float, enginePitch) = 0;
  FIELD(float, engineVolume) = 0;
  FIELD(float, grip) = 0;
  FIELD(float, drift) = 0;  // how much power the bike loses while sliding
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
  /// One row for each number of points, from 0 to the points of the best bike.
  FIELD(std::vector<UpgradeRow>, Upgrades);
};

}  // namespace game
