// Base classes for the views of the camera. A view calculates a position, a direction and a field
// of view. CameraFollower applies these values to the camera.
//
// Use IFixedUpdateCalculator to follow an object that physics moves. Use ILateUpdateCalculator to
// follow an animation.
#pragma once
#include <optional>

#include "engine/math.h"
#include "engine/scene/ref.h"
#include "engine/scene/time.h"

namespace engine {
class SceneObject;
}

namespace game {

/// Time between two positions of a camera that follows the physics, s.
inline constexpr float CameraStep = engine::Time::PhysicsStep;

class IFollower {
 public:
  virtual ~IFollower() = default;
  virtual void Follow(engine::Ref<engine::SceneObject> target) = 0;
};

class ICameraViewCalculator : public IFollower {
 public:
  engine::Vector3 Position{0, 0, 0};  // world position; zero leaves the camera where it is
  engine::Quaternion Rotation{1, 0, 0, 0};
  float FieldOfView = 0;  // degrees, vertical; 0 keeps the old value
  float Lens = 1;         // how much nearer objects appear; 1 is normal
  /// Position of the sun, in degrees to the right of the middle of the screen. If not set, the sun
  /// stays where the level has it. See TurningSun.
  std::optional<float> SunSide;

  /// True if the camera jumps to this position, without frames in between.
  bool IsCut = false;

  /// Called when another view replaces this one.
  virtual void OnExit() {}
};

class IFixedUpdateCalculator {
 public:
  virtual ~IFixedUpdateCalculator() = default;
  /// Tells the bike that the camera looks out of the helmet. The bike then leans and moves less.
  virtual void TrySetCameraTypeToCarControl() {}
  /// Called in each physics step.
  virtual void FixedCalculate() = 0;
};

class ILateUpdateCalculator {
 public:
  virtual ~ILateUpdateCalculator() = default;
  /// Called in each frame, after everything has moved.
  virtual void LateCalculate() = 0;
};

}  // namespace game
