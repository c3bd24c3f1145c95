// Two views for the time before a race. One shows the bike in the lobby, garage and shop. The other
// shows the start line in the duel.
#pragma once
#include "camera/camera_view.h"
#include "camera/free_part.h"
#include "engine/scene/scene.h"

namespace game {

class CameraOrbit;

/// Shows the bike in the lobby, garage and shop. CameraOrbit sets the position.
class GarageCameraCalculator : public engine::Component,
                               public ICameraViewCalculator,
                               public ILateUpdateCalculator {
 public:
  // Set by the template.
  float fieldOfView = 60;  // degrees
  CoveredParts covered;

  /// Throws if the target has no CameraOrbit.
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void LateCalculate() override;

 private:
  engine::Ref<CameraOrbit> _cameraOrbit;
};

/// Shows the start line from low ahead of the player. The rivals stand in a row behind. The camera
/// slowly zooms in.
class DragRaceCameraCalculator : public engine::Component,
                                 public ICameraViewCalculator,
                                 public ILateUpdateCalculator {
 public:
  // --- set by the template
  engine::Vector3 offset{3.3f, 0.6f, 5};     // m from the player's bike
  engine::Vector3 looksAt{-1.35f, 1.1f, 0};  // m from the bike; the camera looks here
  // The camera is this much farther away at first, so that four riders fit, m.
  float firstFarther = 0.4f;
  float firstFieldOfView = 54, lastFieldOfView = 50;  // degrees
  float narrowing = 0.75f;                            // degrees per second
  float forEachRival = 2.2f;  // degrees added for each rival after the first
  CoveredParts covered;

  size_t rivals = 0;
  /// How far up the bikes are on the screen. 1 leaves the lower half free for a window. A value
  /// below 0 leaves room above the bikes.
  float raised = 0;

  /// Sets the target. Deletes the target when this view ends.
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void LateCalculate() override;
  void OnExit() override;

 private:
  engine::Ref<engine::SceneObject> _target;
  float _angle = 0;   // degrees, before the view is fitted to the screen
  float _raised = 0;  // present value, which follows `raised` smoothly
};

}  // namespace game
