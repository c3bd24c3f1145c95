// The views before and after a race: round the bike in lobby, garage and shop, and beside the start
// line while the duel runs.
#pragma once
#include "camera/camera_view.h"
#include "camera/free_part.h"
#include "engine/scene/scene.h"

namespace game {

class CameraOrbit;

/// Sits exactly on the eye that circles around the showroom's bike.
class GarageCameraCalculator : public engine::Component,
                               public ICameraViewCalculator,
                               public ILateUpdateCalculator {
 public:
  // Set by the template.
  float fieldOfView = 60;  // degrees
  CoveredParts covered;

  /// Throws if the target has no orbit.
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void LateCalculate() override;

 private:
  engine::Ref<CameraOrbit> _cameraOrbit;
};

/// Looks back at the start line from ahead and beside the player, low, so that the others stand in
/// a row behind him, and slowly closes in.
class DragRaceCameraCalculator : public engine::Component,
                                 public ICameraViewCalculator,
                                 public ILateUpdateCalculator {
 public:
  // --- set by the template
  engine::Vector3 offset{3.3f, 0.6f, 5};              // m from the player's bike, out of the row
  engine::Vector3 looksAt{-1.35f, 1.1f, 0};           // m from there
  float firstFarther = 0.4f;                          // m; all of four riders are seen at first
  float firstFieldOfView = 54, lastFieldOfView = 50;  // degrees
  float narrowing = 0.75f;                            // degrees a second
  float forEachRival = 2.2f;                          // degrees more, from the second on
  CoveredParts covered;

  size_t rivals = 0;
  /// How high the bikes stand in the picture. 1: above a window that covers the lower half; below 0
  /// there is room over them.
  float raised = 0;

  /// The target is this view's own: it goes when the view is left.
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void LateCalculate() override;
  void OnExit() override;

 private:
  engine::Ref<engine::SceneObject> _target;
  float _angle = 0;   // degrees, before it is fitted to the picture
  float _raised = 0;  // by now
};

}  // namespace game
