// Two views from before a race: the bike in the lobby, garage and shop, and the start line in the
// duel.
#pragma once
#include "camera/camera_view.h"
#include "camera/free_part.h"
#include "engine/scene/scene.h"

namespace game {

class CameraOrbit;

/// Shows the bike in the lobby, garage and shop. CameraOrbit decides where the camera is.
class GarageCameraCalculator : public engine::Component,
                               public ICameraViewCalculator,
                               public ILateUpdateCalculator {
 public:
  // Field of view of the camera. The template sets it.
  float fieldOfView = 60;  // degrees
  CoveredParts covered;

  /// Throws if `target` has no CameraOrbit.
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void LateCalculate() override;

 private:
  engine::Ref<CameraOrbit> _cameraOrbit;
};

/// Shows the bikes on the start line from the front, close to the ground. The player is nearest,
/// with two rivals behind and the sun between them. The camera slowly zooms in.
class DragRaceCameraCalculator : public engine::Component,
                                 public ICameraViewCalculator,
                                 public ILateUpdateCalculator {
 public:
  // --- set by the template
  // Where the camera is, measured from the player's bike, m.
  engine::Vector3 offset{2.25f, 0.98f, 3.47f};
  // What the camera looks at, measured from the player's bike, m.
  engine::Vector3 looksAt{-0.64f, 1.43f, 0};
  // At first, the camera is this many metres farther away.
  float firstFarther = 0.15f;
  // Field of view at first, and after zooming in, degrees.
  float firstFieldOfView = 52, lastFieldOfView = 50;
  float narrowing = 0.5f;  // how fast the field of view gets narrower, degrees/s
  CoveredParts covered;

  size_t rivals = 0;
  /// How high up the bikes are on the screen. 1 leaves the lower half free for a window. Less than
  /// 0 leaves room above the bikes.
  float raised = 0;

  /// Sets what to show. Destroys `target` when the view ends.
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void LateCalculate() override;
  void OnExit() override;

 private:
  engine::Ref<engine::SceneObject> _target;
  float _angle = 0;   // field of view before it is fitted to the screen, degrees
  float _raised = 0;  // how high the bikes are now; moves smoothly toward `raised`
};

}  // namespace game
