// Turns one bike into a physical vehicle. It is the same for every bike of a race: what to do, it
// asks the bike's Mind.
//
// Each physics step it pushes, brakes, sets the tyres' grip, holds the bike upright and damps its
// spin, in this order. CarSteer chooses where the bike goes; this one only how fast, and how
// steady.
#pragma once
#include <array>

#include "bike/causes.h"
#include "bike/max_speed.h"
#include "data/firebase_parameters.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"
#include "race/game_service.h"
#include "traffic/road_traffic.h"

namespace game {

class CarSteer;
class Mind;
class Nitro;
class StaticDataService;
class Upgrades;

/// How a bike rides. Forces are those of a bike of 1250 kg, speeds in m/s, angles in degrees.
struct RidingSettings {
  // --- engine
  float PowerMul = 3.75f;       // power; a heavier bike needs more to ride the same
  float powerMax = 1'100'000;   // scale of the driving force
  float air_resistance = 1.5f;  // divides the force above wind_drag_min_speed
  float wind_drag_min_speed = 100;
  float driftsFrom = 10;            // m/s to the side: what a lane change slides is less
  float reduce_power_on_drift = 3;  // drifting to the right costs power above 50 m/s
  float driftCostsFrom = 50;        // m/s
  float fullPullFrom = 45;          // m/s; slower it pulls less,
  float leastPull = 0.1f;           // but never less than this share
  float revsUp = 5;     // 1/s, times the push of nitro: how fast the engine takes up power
  float revsDown = 15;  // 1/s
  float revsLeftInFlight = 0.9f;  // share of its power after each step in the air
  float forgivenRelease = 0.33f;  // s that a thumb may lift in a free lane at no cost
  float coastingPower = 0.4f;     // share of the power that a released throttle leaves
  float idlePower = 0.01f;

  // --- what slows a rolling bike, 1/s
  float drag = 0.1f;           // throttle open
  float releasedDrag = 0.15f;  // closed, on a free road
  float crowdedDrag = 0.33f;   // closed, behind a car
  float keepLineDrag = 0.55f;  // closed, while the start holds it in its lane
  float dragChange = 10;       // 1/s: how fast one becomes another
  float freeRoad = 0.1f;       // 1/m: so much freer it is with each metre to the next car

  // --- brakes
  float brakePower = 1'000'000;
  float brakeDivePower = 25;     // pushes the nose down
  float brakeShare = 0.3f;       // of brakePower: what each front wheel brings
  float brakeTorque = 1500;      // N m on each front wheel
  float softBrakes = 0.1f;       // s/m: below 10 m/s they take hold softly
  float coastingBrake = 15'000;  // N; slows a released bike to the speed of traffic
  float coastingSpeed = 1.35f;   // times the speed of traffic: slower it rolls free

  // --- tyres
  float friction_update_speed = 20;         // how fast grip follows its target
  float friction_startup_drift_mul = 0.2f;  // rear grip while the bike stands across at low speed
  float acrossFrom = 0.05f;                 // 1/degree: that begins at 20
  float slowUntil = 0.1f;                   // s/m: and ends between 10 and 20 m/s
  float fullGripFrom = 55;                  // m/s; slower it slides more easily,
  float leastGrip = 0.1f;                   // down to this share
  float fallenGrip = 0.05f;                 // share that is left to a bike on its side
  float fallenFrom = 0.022f;                // 1/degree: it begins to lose it at 45

  // --- balance
  float stabilizeYFromAngle = 12.5f;  // errors below these correct themselves
  float stabilizeZFromAngle = 35;
  float stabilizationTorque = 3000;
  float strongestTurn = 30;  // N m s for each kg
  float leanBySteerAngleMul = 2;
  float leaningMaxAngle = 45;
  float leaningFlipSpeedXCoeff = 0.15f;
  float flyStabilizationMul = 1;
  float levelsInFlight = 3;             // share a second of its tilt that a flying bike loses
  float rigidbodyMaxRotationSpeed = 7;  // rad/s
  float looseAngularDrag = 6;           // 1/s, right after a touch: less, and it spins round
  float motorcycleWobblingReductionSpeed = 3;  // 1/s after a touch with another vehicle
  float motorcycleWobblingReductionDelay = 0.33f;
  float firstPersonAngularDrag = 25;

  float emptyDrag = 0.6f, emptyAngularDrag = 0.3f;  // 1/s, without a rider

  engine::Vector3 centerOfMass{0, 0.1f, 0.2f};  // m; low, so that four wheels hold it upright
  engine::Vector3 inertia{1000, 1000, 120};     // kg m2 about right, up and forward

  // --- what others hear of it
  float enginePitchFactor = 0.5f;
};

class CarControl : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  RidingSettings settings;
  engine::Ref<engine::RigidBody> body;
  engine::Ref<Upgrades> upgrades;
  engine::Ref<CarSteer> steer;
  engine::Ref<Nitro> nitro;
  engine::Ref<Mind> mind;
  /// Rear left and right, front left and right.
  std::array<engine::Ref<engine::WheelCollider>, 4> wheels;

  // --- set by the factory, before the bike starts
  void SetMaxSpeed(float maxSpeed);
  /// Steered by drags or along a recorded line, not by the rules of lanes.
  bool manualHandling = false;

  void Constructor(GameService& game, StaticDataService& staticData,
                   legacy::FirebaseParameters& parameters, IRoadTraffic& traffic);

  // --- what it does now; everybody may read it, and nobody else writes it
  bool accelerate = false;  // throttle held
  float brake = 0;          // 0 or 1
  float nitro_boost = 1;    // how much harder it pushes; above 1.02 no speed limit holds
  float health = 1;         // 0 to 1; a hurt bike is weak
  float speed = 0;          // m/s
  float speed_smooth = 0;
  float acceleration = 0;  // m/s2 along the road
  engine::Vector3 speed_local{0, 0, 0};
  engine::Vector3 delta_angles_local{0, 0, 0};  // degrees, -180 to 180
  float MaxSpeed = 90, DefaultMaxSpeed = 90;

  float engine_power_current = 0;
  float lastGrounded = 0;  // game time
  bool wheelGrounded = true;
  bool trailerAttached = false;  // written by the trailer

  /// Whose it is: for those who show and sound it.
  bool IsPlayer() const;
  bool IsDead() const { return _isDead; }
  bool HasNitroBoosting() const { return nitro_boost > 1.02f; }
  bool IsAccelerate() const { return _speeds.IsAccelerate(); }
  bool IsMaxSpeed() const { return _speeds.IsMaxSpeed(); }
  float AverageSpeed() const { return _speeds.AverageSpeed(); }
  /// z of its rear end.
  float CarBoundMinZ() const;

  // --- what others do to it
  /// The engine pushes so many times as hard; of several who ask for it the strongest counts. 1
  /// takes it back.
  void Push(engine::Component& who, float factor);
  /// After the finish the bike rolls out.
  void DisableAccelerateSound() { _isRollingOut = true; }
  bool IsRollingOut() const { return _isRollingOut; }
  /// Whom it can touch: see road/layers.h.
  void SetLayer(int layer);
  /// Death takes control, a revive gives it back.
  void Die();
  void Revive();
  void StartSpeedBoost(float boostFactor, float duration);
  /// A zone of the road draws it along for so long. It looks and sounds as if nitro burnt.
  void EnterSpeedZone(float seconds);
  engine::Event<> SpeedZoneEntered;
  bool IsInSpeedZone() const { return engine::Time::Now() < _speedZoneEnds; }
  void SetCameraType(bool isFirstPersonCamera) { _isFirstPersonCamera = isFirstPersonCamera; }

  void OnCollisionStay(const engine::Collision& collision) override;

  static constexpr float HalfLength = 2;  // m

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnPhysicsStep() override;

 private:
  // Each frame.
  void ReadThrottle();
  void SampleSpeeds();

  // Each physics step, in this order.
  void Tumble();
  void ThrottleControl();
  void Drive();
  void BrakeControl();
  void WheelFrictionControl();
  void MotorcycleLeaning();
  void FlyStabilization();
  void VehicleRotationControl();
  void VehicleWobblingReduction();

  // What a rolling bike does by itself.
  float AutoThrottle();
  void AutoBrake();

  engine::Routine SpeedBoost(float boostFactor, float duration);

  GameService* _game = nullptr;
  StaticDataService* _staticData = nullptr;
  legacy::FirebaseParameters* _parameters = nullptr;
  IRoadTraffic* _traffic = nullptr;

  Causes<float> _pushes;
  bool _isDead = false;
  bool _isRollingOut = false;
  bool _isFirstPersonCamera = false;
  float _releasedAt = -1;  // game time
  double _speedZoneEnds = 0;
  float _lastCollisionToOpponentTime = -10;
  float _engineBrakeDrag = 0.1f;
  float _brakeDivePower = 0;
  float _rotationDamping = 0;
  float _leanTarget = 0;  // degrees
  float _lastSpeed = 0;
  std::array<float, 4> _defaultStiffness{};
  game::MaxSpeed _speeds{50};
  float _sinceSample = 0;  // s
  engine::Routine _boost;
};

}  // namespace game
