// Values for how bikes ride. All of them are in "StaticData/Balance/Riding". Forces are for a bike
// of 1250 kg. Where no unit is given, distances are in m, speeds in m/s and angles in degrees. In
// the physics, each bike has four wheels: two in front and two behind.
#pragma once
#include <vector>

#include "engine/content/record.h"

namespace game {

/// Values for CarControl: how fast and how stable a bike is.
struct RidingSettings {
  RECORD(RidingSettings);
  // --- engine
  FIELD(float, PowerMul) = 0;        // power of the engine at full throttle, without upgrades
  FIELD(float, powerMax) = 0;        // force of the engine at a power of 1
  FIELD(float, air_resistance) = 0;  // weakens the driving force above wind_drag_min_speed
  FIELD(float, wind_drag_min_speed) = 0;
  // Sideways speed above which a bike slides, m/s. Only sliding to the right costs power.
  FIELD(float, driftsFrom) = 0;
  FIELD(float, reduce_power_on_drift) = 0;  // how strongly sliding reduces power; 0: not at all
  FIELD(float, driftCostsFrom) = 0;         // bikes slower than this lose no power by sliding, m/s
  FIELD(float, fullPullFrom) = 0;           // the engine has its full force from this speed on, m/s
  FIELD(float, leastPull) = 0;  // share of the engine's force that is left at the lowest speed
  FIELD(float, revsUp) = 0;     // how fast power rises with open throttle, 1/s
  FIELD(float, revsDown) = 0;   // how fast power falls with closed throttle, 1/s
  // While the bike flies or brakes, its engine power is multiplied by this in each physics step.
  FIELD(float, revsLeftInFlight) = 0;
  // The throttle can be closed for this long on a free road without losing power, s.
  FIELD(float, forgivenRelease) = 0;
  FIELD(float, coastingPower) = 0;  // share of the engine's power that is left with closed throttle
  FIELD(float, idlePower) = 0;

  // --- drag of the rolling bike, 1/s
  FIELD(float, drag) = 0;          // drag at full throttle
  FIELD(float, releasedDrag) = 0;  // drag with closed throttle on a free road
  FIELD(float, crowdedDrag) = 0;   // drag with closed throttle behind a car
  // Drag with closed throttle while the bike is held in its lane after the start.
  FIELD(float, keepLineDrag) = 0;
  FIELD(float, dragChange) = 0;    // how fast drag changes when the throttle opens or closes, 1/s
  FIELD(float, thickAirFrom) = 0;  // the drag grows above this speed, m/s
  FIELD(float, thickAir) = 0;      // added drag for each m/s above thickAirFrom
  // The road counts as free if the next car is more than 1 / freeRoad metres beyond the safe
  // distance. With 0.1, that is 10 m.
  FIELD(float, freeRoad) = 0;

  // --- brakes. In the physics, a bike has two front wheels side by side, each with its own brake.
  FIELD(float, brakePower) = 0;
  FIELD(float, brakeDivePower) = 0;  // how strongly braking pushes the front of the bike down
  FIELD(float, brakeShare) = 0;      // each front wheel brakes with this share of brakePower
  FIELD(float, brakeTorque) = 0;     // torque of the brake on each front wheel, N m
  // The brakes get weaker below a speed of 1 / softBrakes. With 0.1, that is 10 m/s.
  FIELD(float, softBrakes) = 0;
  FIELD(float, coastingBrake) = 0;  // force that slows a bike with closed throttle, N
  // `coastingBrake` only slows bikes that are more than this many times as fast as the traffic.
  FIELD(float, coastingSpeed) = 0;

  // --- tyres
  FIELD(float, friction_update_speed) = 0;  // how quickly the tyres lose and regain grip, 1/s
  // The rear wheel's grip is multiplied by this when a slow bike stands at an angle to the road.
  FIELD(float, friction_startup_drift_mul) = 0;
  // If the angle between bike and road is larger than 1 / acrossFrom, friction_startup_drift_mul
  // applies. With 0.05, that is 20 degrees.
  FIELD(float, acrossFrom) = 0;
  // friction_startup_drift_mul applies up to a speed of 1 / slowUntil. With 0.1, that is 10 m/s.
  FIELD(float, slowUntil) = 0;
  FIELD(float, fullGripFrom) = 0;  // tyres have their full grip from this speed on, m/s
  FIELD(float, leastGrip) = 0;     // share of the tyres' grip that is left at the lowest speed
  FIELD(float, fallenGrip) = 0;    // share of the tyres' grip that is left when the bike lies down
  // The tyres lose grip if the bike leans by more than 1 / fallenFrom. With 0.022, that is 45
  // degrees.
  FIELD(float, fallenFrom) = 0;

  // --- balance
  // If the bike's angle to the road is larger than this, the bike turns back, degrees.
  FIELD(float, stabilizeYFromAngle) = 0;
  FIELD(float, stabilizeZFromAngle) = 0;
  FIELD(float, stabilizationTorque) = 0;
  FIELD(float, strongestTurn) = 0;  // strongest torque that turns the bike straight, N m per kg
  FIELD(float, leanBySteerAngleMul) = 0;
  FIELD(float, leaningMaxAngle) = 0;
  FIELD(float, leaningFlipSpeedXCoeff) = 0;
  FIELD(float, levelsInFlight) = 0;             // how fast a flying bike becomes level, 1/s
  FIELD(float, rigidbodyMaxRotationSpeed) = 0;  // greatest speed at which the bike can spin, rad/s
  // Drag of the bike's rotation right after a collision, 1/s. A lower value lets the bike spin.
  FIELD(float, looseAngularDrag) = 0;
  // How fast the bike becomes steady after a collision, 1/s.
  FIELD(float, motorcycleWobblingReductionSpeed) = 0;
  FIELD(float, motorcycleWobblingReductionDelay) = 0;
  FIELD(float, firstPersonAngularDrag) = 0;

  FIELD(float, emptyDrag) = 0;  // drag of a bike without a rider, 1/s
  FIELD(float, emptyAngularDrag) = 0;

  FIELD(engine::Vector3, centerOfMass) = {0, 0, 0};  // m; low, to keep the bike upright
  FIELD(engine::Vector3, inertia) = {0, 0, 0};       // kg m² around the right, up and forward axes

  // --- sound
  FIELD(float, enginePitchFactor) = 0;
};

/// Values for CarSteer: how a bike keeps its distance to cars, and how it steers to its target.
struct SteeringSettings {
  RECORD(SteeringSettings);
  FIELD(float, safe_distance_default) = 0;  // the shortest safe distance, m
  // How much the safe distance grows with speed: metres for each m/s by which the bike is faster
  // than the cars.
  FIELD(float, safe_distance_mul) = 0;
  // The safe distance to oncoming cars is this many times as long.
  FIELD(float, safe_distance_opposite) = 0;
  FIELD(float, follow_distance_min) = 0;
  // A bike follows the car ahead if the bike is farther than this from the middle of the road.
  FIELD(float, followZoneX) = 0;
  FIELD(float, far_danger_dist_max) = 0;
  FIELD(float, mid_danger_dist_max) = 0;
  FIELD(float, speedOfActionMinimum) = 0;
  FIELD(float, speedOfActionSpeedMul) = 0;
  FIELD(float, offsetRandomRange) = 0;
  FIELD(float, laneDeviationRange) = 0;  // largest shift within the lane while overtaking, m
  FIELD(float, laneDeviationShift) = 0;
  FIELD(float, steer_max) = 0;
  // Greatest speed to the side, m/s. Keeps the bike from overshooting after a fast swipe.
  FIELD(float, mostSideSpeed) = 0;
  FIELD(float, align_intensity) = 0;  // how strongly the bike turns to face straight ahead
  FIELD(float, counterSteerRecoverySpeed) = 0;
  // Point from which the bike aims at its target, m from the bike's middle.
  FIELD(engine::Vector3, sensor) = {0, 0, 0};
};

/// What a bike can do with a certain number of upgrade points. The engine's values depend on the
/// points for Speed, all others on the points for Handle.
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
  /// The first row is for a bike with 0 upgrade points, the second for 1 point, and so on. The last
  /// row is for the best bike.
  FIELD(std::vector<UpgradeRow>, Upgrades);
};

}  // namespace game
