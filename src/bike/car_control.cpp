#include "bike/car_control.h"

#include "bike/car_steer.h"
#include "bike/mind.h"
#include "bike/nitro.h"
#include "bike/upgrades.h"
#include "data/balance_static_data.h"
#include "data/static_data_service.h"
#include "road/layers.h"

namespace game {

using engine::Clamp;
using engine::Clamp01;
using engine::ForceMode;
using engine::Lerp;
using engine::Time;
using engine::Vector3;

namespace {

/// Converts angles to the range from -180 to 180 degrees.
Vector3 SignedAngles(Vector3 euler) {
  return {engine::DeltaAngle(0, euler.x), engine::DeltaAngle(0, euler.y),
          engine::DeltaAngle(0, euler.z)};
}

}  // namespace

void CarControl::Constructor(GameService& game, StaticDataService& staticData,
                             legacy::FirebaseParameters& parameters, RoadTrafficService& traffic) {
  _game = &game;
  _staticData = &staticData;
  _parameters = &parameters;
  _traffic = &traffic;
}

void CarControl::SetMaxSpeed(float maxSpeed) {
  MaxSpeed = DefaultMaxSpeed = maxSpeed;
}

void CarControl::OnStart() {
  body->SetCenterOfMass(settings.centerOfMass);
  body->SetInertia(settings.inertia);
  body->maxAngularVelocity = settings.rigidbodyMaxRotationSpeed;
  _rotationDamping = body->angularDrag;
  _brakeDivePower = settings.brakeDivePower * _parameters->BrakeDiveMul /
                    std::max(1.f, upgrades->brake_mul * _parameters->BrakeDiveUpgradeMul);
  for (size_t i = 0; i < wheels.size(); ++i) {
    _defaultStiffness[i] = wheels[i]->sidewaysFriction.stiffness;
  }
}

// --- each frame

void CarControl::OnUpdate() {
  SampleSpeeds();
  if (_isDead)
    accelerate = false;  // a bike without a rider ignores the finger
  else
    ReadThrottle();
}

void CarControl::SampleSpeeds() {
  speed = engine::Length(body->velocity);
  speed_smooth = Lerp(speed_smooth, speed, 5 * Time::Delta());
  constexpr float Jolt = 100 / 60.f;  // m/s; after a greater change, the bike has hit something
  const float change = speed - _lastSpeed;
  if (std::abs(change) < Jolt)
    acceleration = Lerp(acceleration, change / Time::Delta(), 6 * Time::Delta());
  _lastSpeed = speed;
}

void CarControl::ReadThrottle() {
  if (!_game->ControllAllowed && !mind->mayRev) {
    if (_isRollingOut) accelerate = false;
    return;
  }
  const bool isHeld = !_isRollingOut && mind->Throttle() > 0;
  if (!isHeld && accelerate) _releasedAt = static_cast<float>(Time::Now());
  accelerate = isHeld;
}

// --- each physics step

void CarControl::OnPhysicsStep() {
  if (!_game->StabilizationAllowed) {
    body->velocity = body->angularVelocity = engine::Zero;
    return;
  }
  if (_isDead) return Tumble();
  ThrottleControl();
  BrakeControl();
  WheelFrictionControl();
  MotorcycleLeaning();
  FlyStabilization();
  VehicleRotationControl();
  VehicleWobblingReduction();
  speed_local = transform.DirectionToLocal(body->velocity);
  delta_angles_local = SignedAngles(transform.LocalEuler());
}

/// Lets the bike slide without its rider after a crash.
void CarControl::Tumble() {
  mind->BeforeDrive();
  engine_power_current = 0;
  body->drag = settings.emptyDrag;
  body->angularDrag = settings.emptyAngularDrag;
}

void CarControl::ThrottleControl() {
  wheelGrounded =
      std::ranges::any_of(wheels, [](const auto& wheel) { return wheel->IsGrounded(); });
  if (wheelGrounded) lastGrounded = static_cast<float>(Time::Now());
  if (!_game->ControllAllowed) {
    // While the bike waits for the start, its drag slowly changes to `StandingDrag`. Both constants
    // are in 1/s.
    constexpr float StandingDrag = 1, DragChangeRate = 0.1f;
    body->drag = Lerp(body->drag, StandingDrag, Time::PhysicsStep * DragChangeRate);
    engine_power_current = 0;
    brake = mind->Brakes() ? 1 : 0;
    return;
  }
  mind->BeforeDrive();

  const float released = static_cast<float>(Time::Now()) - _releasedAt;
  bool isOn = accelerate || (released < settings.forgivenRelease && steer->safe);
  isOn = isOn && (HasNitroBoosting() || speed <= MaxSpeed * upgrades->boosts.topSpeed);

  const float power = settings.PowerMul * upgrades->engine_power_mul;
  if (isOn) {
    engine_power_current = Lerp(engine_power_current, nitro_boost * power,
                                Time::PhysicsStep * nitro_boost * settings.revsUp);
    _engineBrakeDrag = settings.drag;
  } else {
    const float target = IsPlayer() ? power * settings.coastingPower : AutoThrottle();
    engine_power_current =
        Lerp(engine_power_current, target, Time::PhysicsStep * settings.revsDown);
  }
  AutoBrake();
  if ((wheelGrounded || nitro_boost >= _parameters->NitroBoost) && brake < 0.1f)
    Drive();
  else
    engine_power_current *= settings.revsLeftInFlight;
}

/// Pushes the bike forward. The force is a product of:
/// - the values under `Bike` in Balance/Riding.json
/// - the bike's own strength: its points select a row of `Upgrades` in the same file
/// - the upgrades that the player bought
/// - a factor of the AI, which keeps a rival near the player
void CarControl::Drive() {
  const Boosts& boosts = upgrades->boosts;
  const float force =
      mind->Power() * settings.powerMax * engine_power_current * health * boosts.power;
  const float air =
      std::max(1.f, speed * Lerp(1, settings.air_resistance, speed - settings.wind_drag_min_speed));
  const float curve = std::max(settings.leastPull, std::pow(Clamp01(speed / settings.fullPullFrom),
                                                            _parameters->RaceAccelPowerCurve));
  const float drift =
      Lerp(1,
           std::max(1.f, (speed_local.x - settings.driftsFrom) * upgrades->tyres_drift_coeff *
                             settings.reduce_power_on_drift),
           speed - settings.driftCostsFrom);
  // The factors StepsASecond and PhysicsStep cancel out. Without them, the result is rounded
  // differently, and races would change.
  constexpr float StepsASecond = 50;
  // In the air, the engine pushes the bike horizontally. Otherwise a bike with a raised nose would
  // climb into the sky.
  Vector3 ahead = transform.Forward();
  if (!wheelGrounded) ahead.y = 0;
  body->AddForce(ahead * (force * StepsASecond / air * curve / drift * Time::PhysicsStep *
                          _parameters->AccelerationCoefficient));
  if (steer->IsKeepLine() && !accelerate) _engineBrakeDrag = settings.keepLineDrag;
  const float thickAir = settings.thickAir * std::max(0.f, speed - settings.thickAirFrom);
  body->drag =
      Lerp(body->drag, _engineBrakeDrag + thickAir, Time::PhysicsStep * settings.dragChange);
}

float CarControl::AutoThrottle() {
  const float freeRoadShare =
      std::sqrt(Clamp01((steer->dist2nearest_r - steer->safe_distance) * settings.freeRoad));
  _engineBrakeDrag = Lerp(settings.crowdedDrag, settings.releasedDrag, freeRoadShare);
  constexpr float FollowingIntensity = 0.05f;
  if (steer->follow_zone && brake < 0.1f) {
    const float trafficSpeed = _traffic->isWrongWay ? 0 : _traffic->speed;
    body->velocity.z = Lerp(body->velocity.z, trafficSpeed, FollowingIntensity);
  }
  if (steer->IsKeepLine()) return settings.idlePower;
  return Lerp(settings.idlePower, settings.PowerMul * upgrades->engine_power_mul, freeRoadShare);
}

void CarControl::AutoBrake() {
  // A bike that is more than 5 m/s slower than the traffic does not brake for cars.
  constexpr float SpeedBelowTraffic = -5;
  const float wantedDistance = steer->safe_distance * mind->SafeDistanceFactor();
  const float x = body->Position().x;
  // The player's bike brakes for cars in its path. Rivals brake for all cars in the right lane.
  const float distanceAhead = IsPlayer() ? steer->DistanceToCarAhead() : steer->dist2nearest_r;
  const bool isClose =
      wantedDistance > distanceAhead && speed > _traffic->speed + SpeedBelowTraffic;
  const bool meetsCars = _traffic->isWrongWay &&
                         wantedDistance * _parameters->WrongwaySafeDistanceCoeff > distanceAhead;
  const bool isOwnSide = IsPlayer() ? _traffic->IsOwnSide(x) : x >= 0;
  const bool wouldHit = !accelerate && (isClose || meetsCars) && isOwnSide;
  brake = wouldHit || mind->Brakes() ? 1 : 0;
}

void CarControl::BrakeControl() {
  if (IsPlayer() && !accelerate &&
      engine::Length(body->velocity) > settings.coastingSpeed * _traffic->speed)
    body->AddRelativeForce(-engine::Forward * (settings.coastingBrake * upgrades->boosts.brakes *
                                               _parameters->BrakeCoefficient));
  if (brake <= 0.9f) {
    for (const auto& wheel : wheels) wheel->brakeTorque = 0;
    return;
  }
  const bool isGrounded = wheels[2]->IsGrounded() || wheels[3]->IsGrounded();
  for (size_t front : {2u, 3u}) {
    wheels[front]->brakeTorque = settings.brakeTorque;
    if (isGrounded)
      body->AddRelativeForce(-engine::Forward *
                             (settings.brakeShare * settings.brakePower * upgrades->brake_mul *
                              _parameters->BrakeCoefficient * Time::PhysicsStep *
                              Clamp01(speed_local.z * settings.softBrakes)));
    body->AddRelativeTorque(engine::Right * (speed * _brakeDivePower * Time::PhysicsStep),
                            ForceMode::Impulse);
  }
}

void CarControl::WheelFrictionControl() {
  if (_isRollingOut) {
    for (const auto& wheel : wheels) wheel->sidewaysFriction.stiffness = 1;
    return;
  }
  const float leanGrip =
      Lerp(1, settings.fallenGrip, std::abs(delta_angles_local.z) * settings.fallenFrom - 1);
  const float slowness = 1 - Clamp01(speed * settings.slowUntil - 1);
  const float acrossGrip = Lerp(1, settings.friction_startup_drift_mul,
                                std::abs(delta_angles_local.y * settings.acrossFrom) - 1);
  const float rearGrip = std::max(acrossGrip, 1 - slowness);
  const float speedGrip =
      Lerp(settings.leastGrip, 1,
           engine::InverseLerp(0, settings.fullGripFrom, engine::Length(body->velocity)));
  const float friction = _staticData->Balance().Gameplay.Friction;
  const float boost = upgrades->boosts.grip * upgrades->boosts.worn;
  for (size_t i = 0; i < wheels.size(); ++i) {
    const bool isFront = i >= 2;
    float& stiffness = wheels[i]->sidewaysFriction.stiffness;
    const float target = std::max(settings.leastGrip, leanGrip * _defaultStiffness[i]) *
                         upgrades->tyres_grip_mul * boost;
    const float grip = Lerp(stiffness, target, Time::PhysicsStep * settings.friction_update_speed);
    stiffness = speedGrip *
                std::min(_parameters->WheelFrictionMax * boost, grip * (isFront ? 1 : rearGrip)) *
                (isFront ? friction : 1);
  }
}

void CarControl::MotorcycleLeaning() {
  const auto flat = [&](Vector3 point) {
    return Vector3(point.x - body->Position().x, 0, point.z - body->Position().z);
  };
  const float angle = engine::Angle(flat(steer->SteerTarget()), flat(steer->MotoSteerTarget()));
  const float side = engine::Sign(steer->SteerTarget().x - body->Position().x);
  _leanTarget = Clamp((angle * side - settings.leaningFlipSpeedXCoeff * body->velocity.x) *
                          settings.leanBySteerAngleMul * Clamp(steer->speed_of_action, 1, 3),
                      -settings.leaningMaxAngle, settings.leaningMaxAngle);
}

void CarControl::FlyStabilization() {
  if (wheelGrounded) return;
  // Stops a flying bike from drifting to the side. The effect is stronger the farther the bike is
  // from x = 0, the line between the two right lanes.
  body->velocity.x = Lerp(body->velocity.x, 0, std::abs(body->Position().x * Time::PhysicsStep));
  // Turns a flying bike level. After touching something in the air, the bike would otherwise land
  // on its side or its tail.
  const Vector3 ahead = transform.Forward();
  const auto level = engine::LookRotation({ahead.x, 0, std::max(ahead.z, 0.1f)});
  body->SetRotation(
      engine::Slerp(body->Rotation(), level, settings.levelsInFlight * Time::PhysicsStep));
}

void CarControl::VehicleRotationControl() {
  // How far the bike is turned away from the direction of the road, degrees.
  const float yaw = delta_angles_local.y;
  const float roll = engine::DeltaAngle(_leanTarget, transform.LocalEuler().z);
  const float yawTorque = std::min(std::max(0.f, std::abs(yaw) - settings.stabilizeYFromAngle) *
                                       settings.stabilizationTorque * engine_power_current,
                                   body->mass * settings.strongestTurn) *
                          -engine::Sign(yaw);
  const float rollTorque = -std::max(0.f, std::abs(roll) - settings.stabilizeZFromAngle) *
                           settings.stabilizationTorque * engine::Sign(roll);
  body->AddRelativeTorque(Vector3(0, yawTorque, rollTorque) * Time::PhysicsStep,
                          ForceMode::Impulse);
}

void CarControl::VehicleWobblingReduction() {
  if (_isFirstPersonCamera) {
    body->angularDrag = settings.firstPersonAngularDrag;
    return;
  }
  // Lets the bike wobble for a moment after touching another bike, and then steadies it.
  const float sinceTouch = static_cast<float>(Time::Now()) - _lastCollisionToOpponentTime;
  body->angularDrag = Lerp(settings.looseAngularDrag, _rotationDamping,
                           sinceTouch * settings.motorcycleWobblingReductionSpeed -
                               settings.motorcycleWobblingReductionDelay);
}

void CarControl::OnCollisionStay(const engine::Collision& collision) {
  if (collision.object.layer == Layer::Vehicle)
    _lastCollisionToOpponentTime = static_cast<float>(Time::Now());
}

// --- what other parts do to the bike

void CarControl::SetLayer(int layer) {
  if (object.layer == layer) return;
  object.layer = layer;
  for (const auto& collider : object.GetAllInChildren<engine::Collider>())
    if (!collider->isTrigger) collider->object.layer = layer;
}

void CarControl::Die() {
  _isDead = true;
  accelerate = false;
  _speedZoneEnds = 0;
  SetLayer(Layer::FallenBikes);
  if (nitro->IsActive()) nitro->Stop();
}

void CarControl::Revive() {
  _isDead = false;
  SetLayer(Layer::Vehicle);
  _isRollingOut = false;
}

void CarControl::StartSpeedBoost(float boostFactor, float duration) {
  _boost.Stop();
  _boost = SpeedBoost(boostFactor, duration);
}

engine::Routine CarControl::SpeedBoost(float boostFactor, float duration) {
  Push(*this, boostFactor);
  for (; duration > 0; duration -= Time::PhysicsStep) co_await engine::NextPhysicsStep();
  Push(*this, 1);
}

/// Moves the bike only along the road. A bike that is moved sideways would slide and lose power.
void CarControl::PullForward(float place, float speed) {
  const Vector3 own = body->Position(), goal(own.x, own.y, place);
  body->SetPosition(engine::MoveTowards(own, goal, speed * Time::PhysicsStep));
  body->angularVelocity = engine::Zero;
}

void CarControl::StayLow(float mostUpward) {
  body->velocity.y = std::min(body->velocity.y, mostUpward);
}

void CarControl::EnterSpeedZone(float seconds) {
  _speedZoneEnds = Time::Now() + seconds;
  SpeedZoneEntered();
}

void CarControl::Push(engine::Component& who, float factor) {
  if (factor == 1)
    _pushes.TakeBack(who);
  else
    _pushes.Set(who, factor);
  const float strongest = _pushes.Combine(0.f, [](float a, float b) { return std::max(a, b); });
  nitro_boost = strongest > 0 ? strongest : 1;
}

bool CarControl::IsPlayer() const {
  return mind->IsPlayer();
}

}  // namespace game
