// Turns one bike into a physical vehicle. It is the same for every bike of a race: what to do, it
// asks the bike's Mind.
//
// Each physics step it pushes, brakes, sets the tyres' grip, holds the bike upright and damps its
// spin, in this order. CarSteer chooses where the bike goes; this one only how fast, and how
// steady.
#pragma once
#include <array>

#include "bike/causes.h"
#include "data/firebase_parameters.h"
#include "data/riding_static_data.h"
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

class CarControl : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  RidingSettings settings;  // those of all bikes, with what is its own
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

  // --- what it does now; everybody may read it, and nobody else writes it but who is named here
  bool accelerate = false;  // throttle held
  float brake = 0;          // 0 or 1
  float nitro_boost = 1;    // how much harder it pushes; above 1.02 no speed limit holds
  float health = 1;         // 0 to 1; a hurt bike is weak. Written by classic::CarDamage
  float speed = 0;          // m/s
  float speed_smooth = 0;
  float acceleration = 0;  // m/s2 along the road
  engine::Vector3 speed_local{0, 0, 0};
  engine::Vector3 delta_angles_local{0, 0, 0};  // degrees, -180 to 180
  /// m/s, now and as the bike came. Long side slides raise the first: written by Skier.
  float MaxSpeed = 90, DefaultMaxSpeed = 90;

  float engine_power_current = 0;
  float lastGrounded = 0;  // game time
  bool wheelGrounded = true;
  bool trailerAttached = false;  // written by the trailer

  /// Whose it is: for those who show and sound it.
  bool IsPlayer() const;
  bool IsDead() const { return _isDead; }
  bool HasNitroBoosting() const { return nitro_boost > 1.02f; }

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
  /// m/s along the road, whatever its engine gives: so a rival keeps near the player.
  float Pace() const { return body->velocity.z; }
  void SetPace(float speed) { body->velocity.z = speed; }
  /// Forward to this place (z), at so many m/s on top of its own, and steady meanwhile.
  void DrawForward(float place, float speed);
  /// It rises no faster, m/s.
  void StayLow(float mostUpward);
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
  engine::Routine _boost;
};

}  // namespace game
