// How bikes ride: "StaticData/Balance/Riding", which names each value. Forces are those of a bike
// of 1250 kg, distances in m, speeds in m/s, angles in degrees.
#pragma once
#include <vector>

#include "engine/content/record.h"

namespace game {

/// For CarControl: how fast a bike goes, and how steady.
struct RidingSettings {
  RECORD(RidingSettings);
  // --- engine
  FIELD(float, PowerMul) = 0;        // power; a heavier bike needs more to ride the same
  FIELD(float, powerMax) = 0;        // scale of the driving force
  FIELD(float, air_resistance) = 0;  // divides the force above wind_drag_min_speed
  FIELD(float, wind_drag_min_speed) = 0;
  FIELD(float, driftsFrom) = 0;             // m/s to the side: what a lane change slides is less
  FIELD(float, reduce_power_on_drift) = 0;  // drifting to the right costs power from here on:
  FIELD(float, driftCostsFrom) = 0;         // m/s
  FIELD(float, fullPullFrom) = 0;           // m/s; slower it pulls less,
  FIELD(float, leastPull) = 0;              // but never less than this share
  FIELD(float, revsUp) = 0;    // 1/s, times the push of nitro: how fast the engine takes up power
  FIELD(float, revsDown) = 0;  // 1/s
  FIELD(float, revsLeftInFlight) = 0;  // share of its power after each step in the air
  FIELD(float, forgivenRelease) = 0;   // s that a thumb may lift in a free lane at no cost
  FIELD(float, coastingPower) = 0;     // share of the power that a released throttle leaves
  FIELD(float, idlePower) = 0;

  // --- what slows a rolling bike, 1/s
  FIELD(float, drag) = 0;          // throttle open
  FIELD(float, releasedDrag) = 0;  // closed, on a free road
  FIELD(float, crowdedDrag) = 0;   // closed, behind a car
  FIELD(float, keepLineDrag) = 0;  // closed, while the start holds it in its lane
  FIELD(float, dragChange) = 0;    // 1/s: how fast one becomes another
  FIELD(float, thickAirFrom) = 0;  // m/s; above it each is greater
  FIELD(float, thickAir) = 0;      // by so much with each m/s
  FIELD(float, freeRoad) = 0;      // 1/m: so much freer it is with each metre to the next car

  // --- brakes
  FIELD(float, brakePower) = 0;
  FIELD(float, brakeDivePower) = 0;  // pushes the nose down
  FIELD(float, brakeShare) = 0;      // of brakePower: what each front wheel brings
  FIELD(float, brakeTorque) = 0;     // N m on each front wheel
  FIELD(float, softBrakes) = 0;      // s/m: with 0.1 they take hold softly below 10 m/s
  FIELD(float, coastingBrake) = 0;   // N; slows a released bike to the speed of traffic
  FIELD(float, coastingSpeed) = 0;   // times the speed of traffic: slower it rolls free

  // --- tyres
  FIELD(float, friction_update_speed) = 0;       // how fast grip follows its target
  FIELD(float, friction_startup_drift_mul) = 0;  // rear grip while it stands across at low speed
  FIELD(float, acrossFrom) = 0;                  // 1/degree: 0.05 is from 20 on
  FIELD(float, slowUntil) = 0;                   // s/m: 0.1 ends between 10 and 20 m/s
  FIELD(float, fullGripFrom) = 0;                // m/s; slower it slides more easily,
  FIELD(float, leastGrip) = 0;                   // down to this share
  FIELD(float, fallenGrip) = 0;                  // share that is left to a bike on its side
  FIELD(float, fallenFrom) = 0;                  // 1/degree: with 0.022 it begins to lose it at 45

  // --- balance
  FIELD(float, stabilizeYFromAngle) = 0;  // errors below these correct themselves
  FIELD(float, stabilizeZFromAngle) = 0;
  FIELD(float, stabilizationTorque) = 0;
  FIELD(float, strongestTurn) = 0;  // N m s for each kg
  FIELD(float, leanBySteerAngleMul) = 0;
  FIELD(float, leaningMaxAngle) = 0;
  FIELD(float, leaningFlipSpeedXCoeff) = 0;
  FIELD(float, levelsInFlight) = 0;  // share a second of its tilt that a flying bike loses
  FIELD(float, rigidbodyMaxRotationSpeed) = 0;  // rad/s
  FIELD(float, looseAngularDrag) = 0;  // 1/s, right after a touch: less, and it spins round
  FIELD(float, motorcycleWobblingReductionSpeed) = 0;  // 1/s after a touch with another vehicle
  FIELD(float, motorcycleWobblingReductionDelay) = 0;
  FIELD(float, firstPersonAngularDrag) = 0;

  FIELD(float, emptyDrag) = 0;  // 1/s, without a rider
  FIELD(float, emptyAngularDrag) = 0;

  FIELD(engine::Vector3, centerOfMass) = {0, 0, 0};  // m; low, so that four wheels hold it upright
  FIELD(engine::Vector3, inertia) = {0, 0, 0};       // kg m2 about right, up and forward

  // --- what others hear of it
  FIELD(float, enginePitchFactor) = 0;
};

/// For CarSteer: how a bike minds the cars, and how it turns to where it wants to ride.
struct SteeringSettings {
  RECORD(SteeringSettings);
  FIELD(float, safe_distance_default) = 0;   // never less
  FIELD(float, safe_distance_mul) = 0;       // for each m/s above the speed of traffic
  FIELD(float, safe_distance_opposite) = 0;  // times as far on the oncoming side
  FIELD(float, follow_distance_min) = 0;
  FIELD(float, followZoneX) = 0;  // m to the own side where it follows the car ahead
  FIELD(float, far_danger_dist_max) = 0;
  FIELD(float, mid_danger_dist_max) = 0;
  FIELD(float, speedOfActionMinimum) = 0;
  FIELD(float, speedOfActionSpeedMul) = 0;
  FIELD(float, offsetRandomRange) = 0;
  FIELD(float, laneDeviationRange) = 0;  // m
  FIELD(float, laneDeviationShift) = 0;
  FIELD(float, steer_max) = 0;
  FIELD(float, mostSideSpeed) = 0;    // m/s; a swipe across the whole road would swing past its end
  FIELD(float, align_intensity) = 0;  // pull of the heading to straight ahead
  FIELD(float, counterSteerRecoverySpeed) = 0;
  FIELD(engine::Vector3, sensor) = {0, 0, 0};  // on the bike; the front wheels look from here
};

/// For Upgrades: what a bike is with so many points of Speed (the first three) and Handle.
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
  /// From 0 points, the first ride, to the best bike there is.
  FIELD(std::vector<UpgradeRow>, Upgrades);
};

}  // namespace game
