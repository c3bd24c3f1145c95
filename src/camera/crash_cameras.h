// Two views close to the rider: after him when he was thrown off, and out of his helmet.
#pragma once
#include <array>

#include "bike/car_control.h"
#include "bike/thrown_off.h"
#include "camera/camera_view.h"
#include "engine/scene/scene.h"

namespace engine {
class Camera;
class Physics;
}  // namespace engine

namespace game {

class CarSteer;
class Race;

/// Shows a crash from behind: first rider and bike together, from low above the road, so that he
/// crosses the sky; then, after a cut, him alone, with a strip of evening over the road. It goes
/// over whatever comes its way, in good time.
class MotoDeathCamera : public engine::Component,
                        public ICameraViewCalculator,
                        public IFixedUpdateCalculator {
 public:
  // --- set by the template; m, degrees, seconds; rates are shares a second
  // Rider and bike together.
  float together = SeenTogether;
  float behindBoth = 4.6f, aboveRoad = 0.8f, besideBoth = 1.6f;
  float backForWidth = 0.8f;  // m for each metre that the two are apart to the side or in height
  float fieldOfViewOfBoth = 75, leastFieldOfView = 15;
  float sun = 3.5f;   // degrees from the middle: between the bike and the car it has hit
  float edge = 1.5f;  // times as wide as both need, at most
  float mostShare = 0.3f, leastShare = 0.22f;  // of the picture's height, for him

  // The rider alone.
  float behind = 3.3f, aside = 0.8f, above = 0.75f;
  float fieldOfView = 50;      // from there; farther away it narrows, so that he stays large
  float keepsLarge = 0.85f;    // 1: as large as from near
  float backForHeight = 0.6f;  // m for each metre that it rises over what stands in the way
  float sky = 0.33f, mostLift = 0.3f;  // of the picture's height; he is that far below its middle
  float restPitch = 3;                 // further down once he lies: windows cover the road

  float placeRate = 8, turnRate = 20;
  float tilt = 5;  // as he flies

  // What is on the road.
  float clearance = 1;    // around it
  float foresees = 0.4f;  // s
  float riseSpeed = 22;   // m/s; time is slow just then
  float sinkSpeed = 3;    // m/s
  float highest = 5.8f;   // above the road: lower than signs and bridges, higher than any truck
  float highestInTheOpen = 9.5f;
  float farthestLeft = -11.5f, farthestRight = 3.4f;  // beyond stand lamps and walls

  // What is drawn.
  float leastDistance = 0.65f;  // m
  float comesBack = 2.5f;       // m/s

  void Constructor(engine::World& world, engine::Physics& physics, const Race& race);
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void FixedCalculate() override;
  void OnExit() override;

 protected:
  void OnStart() override;

 private:
  /// m/s, of the last steps.
  engine::Vector3 SpeedOf(engine::Vector3 hip);
  void StayBehind(engine::Vector3 bike, engine::Vector3 hip, engine::Vector3 velocity, float height,
                  float rate);
  void ChooseSide(engine::Vector3 bike, engine::Vector3 hip, engine::Vector3 velocity);
  /// m above the road that it needs so far beside both.
  float HeightBeside(engine::Vector3 bike, engine::Vector3 hip, engine::Vector3 velocity,
                     float beside) const;
  float Road(engine::Vector3 place) const;
  /// m above the road, so that nothing there touches the camera until then. It moves, too.
  float HeightToClear(engine::Vector3 place, engine::Vector3 velocity, float soon) const;
  float Highest(engine::Vector3 place, float speed) const;
  bool IsHidden(engine::Vector3 hip) const;
  void Look(engine::Vector3 hip);
  /// How to look from there, and how wide, degrees.
  std::pair<engine::Quaternion, float> FrameBoth(engine::Vector3 eye) const;
  std::array<engine::Vector3, 2> CarBehind(engine::Vector3 bike) const;
  /// What was foreseen is where things would be; this is where they are, in each picture.
  void StepAside();
  /// Out of the way of what comes too near to this place.
  void Avoid(engine::Vector3 place);

  engine::World* _world = nullptr;
  engine::Physics* _physics = nullptr;
  const Race* _race = nullptr;
  engine::Ref<engine::SceneObject> _target;
  float _time = 0;                            // s since he was thrown off
  float _behind = 0, _aside = 0, _above = 0;  // m
  float _risen = 0;                           // m over what stands in the way
  float _turn = 1;                            // of the bike: -1 to the left, 1 to the right
  float _beside = 0;                          // m to the right of both
  float _rest = 0;                            // 0 as long as he tumbles, 1 when he lies
  engine::Vector3 _lastHip{0, 0, 0}, _lastPlace{0, 0, 0};
  std::array<engine::Vector3, 3> _speeds{};  // of the last steps
  engine::Ref<engine::Camera> _camera;
  engine::Vector3 _pushed{0, 0, 0};  // m, by what came too near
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
  float offsetXBesideCar = 0.35f, offsetYBesideCar = 0.1f;
  float leanRotationZ = 0.5f, leanRotationY = 0.15f;
  float steadyUntil = 6;  // degrees of lean: on a straight the world stays level
  float angleBesideCar = 7.5f;
  float leanBesideCarFrom = 45;  // m
  float startFieldOfView = 62;
  float accelerationFieldOfView = 0.2f;
  float seesFrom = 0.32f;  // m: what is nearer is his own helmet

  void Constructor(Race& race) { _race = &race; }
  /// Finds the player's bike by itself.
  void Follow(engine::Ref<engine::SceneObject>) override {}
  void TrySetCameraTypeToCarControl() override;
  void FixedCalculate() override;
  void OnExit() override;

 protected:
  void OnLateUpdate() override;

 private:
  bool FindPlayer();
  /// 0 to 1 as a car on the right comes close.
  float CarOnTheRight() const;
  float HeightAtSpeed(float speed) const;

  Race* _race = nullptr;
  engine::Ref<CarControl> _player;
  engine::Ref<CarSteer> _steer;
  engine::Ref<engine::SceneObject> _head;
  engine::Vector3 _eyes{0, 0, 0};  // seen from the bike
  float _lean = 0;                 // degrees to the left
  engine::Vector3 _duck{0, 0, 0}, _shake{0, 0, 0};
  float _usualNearest = 0;  // of the camera; 0 while another view is shown
};

}  // namespace game
