// Two views close to the rider: along with him after he was thrown off, and out of his helmet.
#pragma once
#include "bike/car_control.h"
#include "camera/camera_view.h"
#include "engine/scene/scene.h"

namespace engine {
class Physics;
}

namespace game {

class CarSteer;
class IGameFactory;

/// Goes beside the thrown rider and stays low, so that he crosses the sky. It takes the side where
/// no car stands, and rises over one that comes between.
class MotoDeathCamera : public engine::Component,
                        public ICameraViewCalculator,
                        public IFixedUpdateCalculator {
 public:
  // --- set by the template
  engine::Vector3 offset{2, 1, -3};  // m from the hip of a rider on the road
  float mostHeight = 1.15f;          // m above the road
  float backForHeight = 0.3f;        // share of the offset more for each metre that he flies high
  float lookAhead = 1;               // m
  float lookShare = 0.7f;            // of his height: the road stays in the picture
  float fieldOfView = 60;            // degrees
  float tilt = 5;                    // degrees, as he flies
  float restPitch = 9;               // degrees further down once he lies: windows cover the road
  float farthestRight = 4.6f;        // m: beyond it rails, lamps and walls stand in the way
  float overCars = 2;                // m that it rises, at `riseSpeed` m/s
  float riseSpeed = 5;

  void Constructor(engine::Physics& physics) { _physics = &physics; }
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void FixedCalculate() override;

 private:
  /// `side` 1 is the right one.
  engine::Vector3 PlaceFor(engine::Vector3 hip, float side) const;
  bool IsFree(engine::Vector3 hip, engine::Vector3 place) const;
  float Road() const;

  engine::Physics* _physics = nullptr;
  engine::Ref<engine::SceneObject> _target;
  float _side = 1;
  float _risen = 0;
  engine::Vector3 _lastHip{0, 0, 0};
  float _rest = 0;  // 0 as long as he tumbles, 1 when he lies
};

/// Out of the rider's helmet. It sways with the lean and draws back from a car close on the right.
class FirstPersonCamera : public engine::Component,
                          public ICameraViewCalculator,
                          public IFixedUpdateCalculator {
 public:
  // --- set by the template; metres, degrees, and both for each m/s2 or degree of lean
  float startPitch = 9;  // degrees
  float accelerationOffsetY = 0.002f, accelerationOffsetZ = -0.004f;
  float maxSpeedOffsetY = 0.06f;  // he ducks as he gets faster
  float maxShakeIntensity = 0.01f, maxShakeFrequency = 0.25f;
  float offsetXBeforeEnemy = 0.35f, offsetYBeforeEnemy = 0.1f;
  float leanRotationZ = 0.5f, leanRotationY = 0.15f;
  float angleBeforeEnemy = 7.5f;
  float leanBeforeEnemyFrom = 45;  // m
  float startFieldOfView = 62;
  float accelerationFieldOfView = 0.2f;

  void Constructor(IGameFactory& factory) { _factory = &factory; }
  /// Finds the player's bike by itself.
  void Follow(engine::Ref<engine::SceneObject>) override {}
  void TrySetCameraTypeToCarControl() override;
  void FixedCalculate() override;

 protected:
  void OnLateUpdate() override;

 private:
  bool FindPlayer();
  /// 0 to 1 as a car on the right comes close.
  float CarOnTheRight() const;
  float HeightAtSpeed(float speed) const;

  IGameFactory* _factory = nullptr;
  engine::Ref<CarControl> _player;
  engine::Ref<CarSteer> _steer;
  engine::Ref<engine::SceneObject> _head;
  engine::Vector3 _eyes{0, 0, 0};  // seen from the bike
  float _lean = 0;                 // degrees to the left
  engine::Vector3 _duck{0, 0, 0}, _shake{0, 0, 0};
};

}  // namespace game
