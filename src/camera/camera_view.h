// A way to look at the game: it says where the camera stands, where it looks and how wide it sees.
// CameraFollower asks the one that is current and takes the camera there.
//
// A view that follows what physics moves is an IFixedUpdateCalculator; one that follows something
// animated is an ILateUpdateCalculator.
#pragma once
#include <optional>

#include "engine/math.h"
#include "engine/scene/ref.h"
#include "engine/scene/time.h"

namespace engine {
class SceneObject;
}

namespace game {

/// Seconds between two places of a camera that follows what physics moves.
inline constexpr float CameraStep = engine::Time::PhysicsStep;

class IFollower {
 public:
  virtual ~IFollower() = default;
  virtual void Follow(engine::Ref<engine::SceneObject> target) = 0;
};

class ICameraViewCalculator : public IFollower {
 public:
  engine::Vector3 Position{0, 0, 0};  // of the world; zero: the camera stays where it is
  engine::Quaternion Rotation{1, 0, 0, 0};
  float FieldOfView = 0;  // degrees from top to bottom; 0: as it is
  float Lens = 1;         // see engine::Camera
  /// Degrees to the right of the picture's middle; none: as the level has it. See TurningSun.
  std::optional<float> SunSide;

  /// This step cuts to another place: no picture is taken on the way there.
  bool IsCut = false;

  /// Another view takes over.
  virtual void OnExit() {}
};

class IFixedUpdateCalculator {
 public:
  virtual ~IFixedUpdateCalculator() = default;
  /// The bike rides a little calmer when it is seen from the rider's head.
  virtual void TrySetCameraTypeToCarControl() {}
  /// Once a physics step.
  virtual void FixedCalculate() = 0;
};

class ILateUpdateCalculator {
 public:
  virtual ~ILateUpdateCalculator() = default;
  /// Once a frame, after everything has moved.
  virtual void LateCalculate() = 0;
};

}  // namespace game
