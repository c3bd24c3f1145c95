// The base class for all views of the camera. A view works out a position, a direction and a field
// of view. CameraFollower then applies them to the camera.
//
// A view that follows something moved by physics also inherits IFixedUpdateCalculator. A view that
// follows an animation inherits ILateUpdateCalculator.
#pragma once
#include <optional>

#include "engine/math.h"
#include "engine/scene/ref.h"
#include "engine/scene/time.h"

namespace engine {
class SceneObject;
}

namespace game {

/// Time between two updates of a view that follows physics, s.
inline constexpr float CameraStep = engine::Time::PhysicsStep;

/// Returns where `way` points, seen from above: degrees to the right of the road.
inline float Heading(engine::Vector3 way) {
  return std::atan2(way.x, way.z) * engine::RadiansToDegrees;
}

class IFollower {
 public:
  virtual ~IFollower() = default;
  virtual void Follow(engine::Ref<engine::SceneObject> target) = 0;
};

/// Where a view wants the sun, and how large and bright.
struct WantedSun {
  float side = 0;                // degrees to the right of the middle of the screen
  std::optional<float> height;   // degrees above the horizon; if not set, the level decides
  std::optional<float> radius;   // half its width, degrees; if not set, the level decides
  float disc = 1;                // factor of the sun's own brightness; a moon keeps its own
  float light = 1, onRider = 1;  // factors of the sunlight, and of the light on the rider
};

class ICameraViewCalculator : public IFollower {
 public:
  engine::Vector3 Position{0, 0, 0};  // world position; zero leaves the camera where it is
  engine::Quaternion Rotation{1, 0, 0, 0};
  float FieldOfView = 0;  // vertical angle, degrees; 0 keeps the present value
  float Lens = 1;         // zoom: factor by which things appear larger
  /// If not set, the sun is where the level has it. See TurningSun.
  std::optional<WantedSun> Sun;

  /// Speed of what the camera follows, m/s. After a jump, the camera moves at this speed at once.
  engine::Vector3 Speed{0, 0, 0};

  /// Called when another view replaces this one.
  virtual void OnExit() {}
};

class IFixedUpdateCalculator {
 public:
  virtual ~IFixedUpdateCalculator() = default;
  /// Tells the bike whether the camera looks out of the helmet. If it does, the bike wobbles less.
  virtual void TrySetCameraTypeToCarControl() {}
  /// Called in each physics step.
  virtual void FixedCalculate() = 0;
};

class ILateUpdateCalculator {
 public:
  virtual ~ILateUpdateCalculator() = default;
  /// Called in each frame, after everything has moved. See PoseSolver::MoveCamera.
  virtual void LateCalculate() = 0;
};

}  // namespace game
