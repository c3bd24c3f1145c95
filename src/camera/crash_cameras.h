// Two cameras close to the rider. One follows a fall, the other looks out of the helmet.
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

/// Shows a fall from behind. At first the camera is low above the road and shows rider and bike
/// together. Then it jumps closer and shows only the rider, with some sky. The camera rises in time
/// to pass over obstacles.
class MotoDeathCamera : public engine::Component,
                        public ICameraViewCalculator,
                        public IFixedUpdateCalculator {
 public:
  // --- set by the template; metres, degrees and seconds; rates in 1/s
  // Rider and bike together:
  float together = SeenTogether;
  float behindBoth = 4.6f, aboveRoad = 0.8f, besideBoth = 1.6f;
  // How far the camera moves back for each metre between rider and bike to the side or up, m.
  float backForWidth = 0.8f;
  float fieldOfViewOfBoth = 75, leastFieldOfView = 15;
  // Degrees from the middle of the screen; puts the sun between the bike and the car.
  float sun = 3.5f;
  float edge = 1.5f;  // factor by which the view may be wider than rider and bike need
  // Most and least share of the screen's height for the rider.
  float mostShare = 0.3f, leastShare = 0.22f;

  // Rider alone:
  float behind = 3.3f, aside = 0.8f, above = 0.75f;
  // Degrees at the distance `behind`; farther away the field of view gets narrower.
  float fieldOfView = 50;
  float keepsLarge = 0.85f;  // 1 keeps the rider at the same size at any distance
  // How far the camera moves back for each metre that it rises over an obstacle, m.
  float backForHeight = 0.6f;
  float sky = 0.33f, mostLift = 0.3f;  // share of the screen's height
  float restPitch = 3;  // degrees by which the camera looks down when the rider lies on the road

  float placeRate = 8, turnRate = 20;
  float tilt = 5;  // degrees while the rider flies

  // Obstacles:
  float clearance = 1;    // m around the camera that must be free
  float foresees = 0.4f;  // time for which the camera predicts obstacles, s
  float riseSpeed = 22;   // m/s in real time, because the game is in slow motion then
  float sinkSpeed = 3;    // m/s
  float highest = 5.8f;   // m above the road; higher than trucks, lower than signs and bridges
  float highestInTheOpen = 9.5f;
  // The camera stays between these x, m. Lamps and walls stand farther out.
  float farthestLeft = -11.5f, farthestRight = 3.4f;

  // Objects close to the camera:
  float leastDistance = 0.65f;  // m
  float comesBack = 2.5f;       // speed at which the camera returns afterwards, m/s

  void Constructor(engine::World& world, engine::Physics& physics, const Race& race);
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void FixedCalculate() override;
  void OnExit() override;

 protected:
  void OnStart() override;

 private:
  /// Returns the velocity of the rider's hip over the last steps, m/s.
  engine::Vector3 SpeedOf(engine::Vector3 hip);
  void StayBehind(engine::Vector3 bike, engine::Vector3 hip, engine::Vector3 velocity, float height,
                  float rate);
  void ChooseSide(engine::Vector3 bike, engine::Vector3 hip, engine::Vector3 velocity);
  /// Returns the height above the road that the camera needs if it is `beside` m to the side, m.
  float HeightBeside(engine::Vector3 bike, engine::Vector3 hip, engine::Vector3 velocity,
                     float beside) const;
  float Road(engine::Vector3 place) const;
  /// Returns the height above the road at which a moving camera touches nothing for `soon` seconds,
  /// m.
  float HeightToClear(engine::Vector3 place, engine::Vector3 velocity, float soon) const;
  float Highest(engine::Vector3 place, float speed) const;
  bool IsHidden(engine::Vector3 hip) const;
  void Look(engine::Vector3 hip);
  /// Returns the rotation of the camera and its field of view in degrees.
  std::pair<engine::Quaternion, float> FrameBoth(engine::Vector3 eye) const;
  std::array<engine::Vector3, 2> CarBehind(engine::Vector3 bike) const;
  /// Moves the camera away from objects in each frame. The physics step only estimates where these
  /// objects will be.
  void StepAside();
  /// Pushes the camera away from objects close to `place`.
  void Avoid(engine::Vector3 place);

  engine::World* _world = nullptr;
  engine::Physics* _physics = nullptr;
  const Race* _race = nullptr;
  engine::Ref<engine::SceneObject> _target;
  float _time = 0;                            // s since the fall began
  float _behind = 0, _aside = 0, _above = 0;  // m
  float _risen = 0;   // m by which the camera is higher because of an obstacle
  float _turn = 1;    // side to which the bike turns: -1 left, 1 right
  float _beside = 0;  // m to the right of the rider and the bike
  float _rest = 0;    // 0 while the rider moves, 1 at rest
  engine::Vector3 _lastHip{0, 0, 0}, _lastPlace{0, 0, 0};
  std::array<engine::Vector3, 3> _speeds{};  // speeds of the last three steps
  engine::Ref<engine::Camera> _camera;
  engine::Vector3 _pushed{0, 0, 0};  // m; offset away from close objects
};

/// The view out of the rider's helmet. It leans with the bike and moves away from cars on the
/// right.
class FirstPersonCamera : public engine::Component,
                          public ICameraViewCalculator,
                          public IFixedUpdateCalculator {
 public:
  // --- set by the template; metres and degrees, some of them for each m/s² or degree of lean
  float startPitch = 9;  // degrees
  float accelerationOffsetY = 0.002f, accelerationOffsetZ = -0.004f;
  float maxSpeedOffsetY = 0.06f;  // m by which the view is lower at top speed
  float maxShakeIntensity = 0.01f, maxShakeFrequency = 0.25f;
  float offsetXBesideCar = 0.35f, offsetYBesideCar = 0.1f;
  float leanRotationZ = 0.5f, leanRotationY = 0.15f;
  float steadyUntil = 6;  // degrees; the view ignores a smaller lean
  float angleBesideCar = 7.5f;
  float leanBesideCarFrom = 45;  // m
  float startFieldOfView = 62;
  float accelerationFieldOfView = 0.2f;
  float seesFrom = 0.32f;  // m; nearer objects are not drawn, which hides the rider's own helmet

  void Constructor(Race& race) { _race = &race; }
  /// Does nothing, because this view finds the player's bike by itself.
  void Follow(engine::Ref<engine::SceneObject>) override {}
  void TrySetCameraTypeToCarControl() override;
  void FixedCalculate() override;
  void OnExit() override;

 protected:
  void OnLateUpdate() override;

 private:
  bool FindPlayer();
  /// Returns how close a car on the right is, from 0 (far) to 1 (very close).
  float CarOnTheRight() const;
  float HeightAtSpeed(float speed) const;

  Race* _race = nullptr;
  engine::Ref<CarControl> _player;
  engine::Ref<CarSteer> _steer;
  engine::Ref<engine::SceneObject> _head;
  engine::Vector3 _eyes{0, 0, 0};  // position of the eyes relative to the bike, m
  float _lean = 0;                 // degrees to the left
  engine::Vector3 _duck{0, 0, 0}, _shake{0, 0, 0};
  float _usualNearest = 0;  // the camera's usual near limit; 0 while another view is shown
};

}  // namespace game
