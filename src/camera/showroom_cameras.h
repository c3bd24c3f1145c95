// Two views before a race: the bike in lobby, garage and shop, and the start line in the duel.
#pragma once
#include "camera/camera_view.h"
#include "camera/free_part.h"
#include "engine/scene/scene.h"

namespace game {

class CameraOrbit;

/// Shows the bike in lobby, garage and shop. Its position comes from CameraOrbit.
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

/// Shows the start line from low ahead of the player, with the rivals in a row behind. It slowly
/// zooms in.
class DragRaceCameraCalculator : public engine::Component,
                                 public ICameraViewCalculator,
                                 public ILateUpdateCalculator {
 public:
  // --- set by the template
  engine::Vector3 offset{3.3f, 0.6f, 5};              // m from the player's bike
  engine::Vector3 looksAt{-1.35f, 1.1f, 0};           // m from the bike; the camera looks here
  float firstFarther = 0.4f;                          // m farther at first; four riders fit
  float firstFieldOfView = 54, lastFieldOfView = 50;  // degrees
  float narrowing = 0.75f;                            // degrees per second
  float forEachRival = 2.2f;                          // degrees for each rival after the first
  CoveredParts covered;

  size_t rivals = 0;
  /// Moves the bikes up on the screen. 1 leaves the lower half free for a window. Below 0 there is
  /// room above the bikes.
  float raised = 0;

  /// Sets the target. It is deleted when this view ends.
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void LateCalculate() override;
  void OnExit() override;

 private:
  engine::Ref<engine::SceneObject> _target;
  float _angle = 0;   // degrees, before it is fitted to the screen
  float _raised = 0;  // current value, which follows `raised`
};

}  // namespace game
