// Controls the throttle, brakes, grip and balance of one bike. It works the same for the player and
// for rivals. The bike's Mind (player input or AI) decides what to do.
//
// CarSteer decides where the bike goes. CarControl sets its speed and keeps it upright.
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
  RidingSettings settings;  // this bike's copy of the settings for all bikes
  engine::Ref<engine::RigidBody> body;
  engine::Ref<Upgrades> upgrades;
  engine::Ref<CarSteer> steer;
  engine::Ref<Nitro> nitro;
  engine::Ref<Mind> mind;
  /// The wheels: rear left, rear right, front left, front right.
  std::array<engine::Ref<engine::WheelCollider>, 4> wheels;

  // --- set by the factory, before the bike starts
  void SetMaxSpeed(float maxSpeed);

  void Constructor(GameService& game, StaticDataService& staticData,
                   legacy::FirebaseParameters& parameters, RoadTrafficService& traffic);

  // --- state of the bike; written by CarControl or by the class named at the member
  bool accelerate = false;  // true if the throttle is open
  float brake = 0;          // 0 or 1
  float nitro_boost = 1;    // factor of the engine's force; above 1.02 the speed limit is ignored
  float health = 1;         // 0 to 1; low health weakens the engine. Written by classic::CarDamage
  float speed = 0;          // m/s
  float speed_smooth = 0;
  float acceleration = 0;  // change of speed, m/s2
  engine::Vector3 speed_local{0, 0, 0};
  // How far the bike is turned away from the direction of the road around each axis, -180 to 180
  // degrees.
  engine::Vector3 delta_angles_local{0, 0, 0};
  float MaxSpeed = 90;         // present speed limit, m/s; Skier raises it while the player weaves
  float DefaultMaxSpeed = 90;  // usual speed limit of this bike, m/s

  float engine_power_current = 0;
  float lastGrounded = 0;  // game time when the wheels last touched the ground, s
  bool wheelGrounded = true;
  bool trailerAttached = false;

  /// True for the player's bike, which the finger steers. All other bikes steer themselves.
  bool IsPlayer() const;
  bool IsDead() const { return _isDead; }
  bool HasNitroBoosting() const { return nitro_boost > 1.02f; }

  // --- what other parts do to the bike
  /// Multiplies the engine's force by `factor`. If several components push, the strongest push
  /// counts. A factor of 1 ends the push of `who`.
  void Push(engine::Component& who, float factor);
  /// Lets the bike roll to a stop after the finish.
  void DisableAccelerateSound() { _isRollingOut = true; }
  bool IsRollingOut() const { return _isRollingOut; }
  /// Sets the physics layer, which decides what the bike can touch. See road/layers.h.
  void SetLayer(int layer);
  /// Die takes control of the bike away after a crash. Revive gives control back.
  void Die();
  void Revive();
  void StartSpeedBoost(float boostFactor, float duration);
  /// Pace returns the speed along the road, m/s. SetPace changes that speed at once, which keeps a
  /// rival near the player even if the rival's engine is too weak.
  float Pace() const { return body->velocity.z; }
  void SetPace(float speed) { body->velocity.z = speed; }
  /// Moves the bike along the road toward z = `place`, at `speed` m/s in addition to its own speed.
  void PullForward(float place, float speed);
  /// Cuts the upward speed to at most `mostUpward` m/s.
  void StayLow(float mostUpward);
  /// Tells the bike that it is in a speed zone. There, the bike looks and sounds as if nitro
  /// burned.
  void EnterSpeedZone(float seconds);
  engine::Event<> SpeedZoneEntered;
  bool IsInSpeedZone() const { return engine::Time::Now() < _speedZoneEnds; }
  void SetCameraType(bool isFirstPersonCamera) { _isFirstPersonCamera = isFirstPersonCamera; }

  void OnCollisionStay(const engine::Collision& collision) override;

  static constexpr float HalfLength = 2;  // half the length of a bike, m

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnPhysicsStep() override;

 private:
  // Called each frame.
  void ReadThrottle();
  void SampleSpeeds();

  // These functions run in each physics step, in this order. After a crash only Tumble runs.
  void Tumble();
  void ThrottleControl();
  void Drive();
  void BrakeControl();
  void WheelFrictionControl();
  void MotorcycleLeaning();
  void FlyStabilization();
  void VehicleRotationControl();
  void VehicleWobblingReduction();

  /// Returns the engine's power while the throttle is closed. Lets the bike roll with the traffic.
  float AutoThrottle();
  /// Brakes if a car ahead is too close and the throttle is closed, or if `mind` wants to brake.
  void AutoBrake();

  engine::Routine SpeedBoost(float boostFactor, float duration);

  GameService* _game = nullptr;
  StaticDataService* _staticData = nullptr;
  legacy::FirebaseParameters* _parameters = nullptr;
  RoadTrafficService* _traffic = nullptr;

  Causes<float> _pushes;
  bool _isDead = false;
  bool _isRollingOut = false;
  bool _isFirstPersonCamera = false;
  float _releasedAt = -1;  // game time when the throttle was last closed, s
  double _speedZoneEnds = 0;
  float _lastCollisionToOpponentTime = -10;
  float _engineBrakeDrag = 0.1f;
  float _brakeDivePower = 0;
  float _rotationDamping = 0;
  float _leanTarget = 0;  // angle to which the bike leans, degrees
  float _lastSpeed = 0;
  std::array<float, 4> _defaultStiffness{};
  engine::Routine _boost;
};

}  // namespace game
