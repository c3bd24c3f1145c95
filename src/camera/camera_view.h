// Base classes of a camera view. A view calculates position, direction and field of view.
// CameraFollower applies those of the current view to the camera.
//
// Use IFixedUpdateCalculator to follow something that physics moves, and ILateUpdateCalculator to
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

/// Seconds between two positions of a camera that follows physics.
inline constexpr float CameraStep = engine::Time::PhysicsStep;

class IFollower {
 public:
  virtual ~IFollower() = default;
  virtual void Follow(engine::Ref<engine::SceneObject> target) = 0;
};

class ICameraViewCalculator : public IFollower {
 public:
  engine::Vector3 Position{0, 0, 0};  // in the world; zero keeps the camera where it is
  engine::Quaternion Rotation{1, 0, 0, 0};
  float FieldOfView = 0;  // degrees, vertical; 0 keeps the old value
  float Lens = 1;         // see engine::Camera
  /// Where the sun is, in degrees to the right of the middle of the screen. None leaves it where
  /// the level has it. See TurningSun.
  std::optional<float> SunSide;

  /// True if the camera jumps to this position, without frames in between.
  bool IsCut = false;

  /// Called when another view takes over.
  virtual void OnExit() {}
};

class IFixedUpdateCalculator {
 public:
  virtual ~IFixedUpdateCalculator() = default;
  /// Tells the bike if it is seen from the helmet. It then rides a little calmer.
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
