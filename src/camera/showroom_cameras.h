// The views before and after a race: round the bike in lobby, garage and shop, and beside the start
// line while the duel runs.
#pragma once
#include "camera/camera_view.h"
#include "engine/scene/scene.h"

namespace game {

/// Whoever lets an eye circle around a bike, moved by the player's finger (in garage/).
class ICameraOrbit {
 public:
  virtual ~ICameraOrbit() = default;
  /// The eye itself: where it is and where it looks.
  virtual engine::Ref<engine::SceneObject> Sputnik() const = 0;
};

/// Sits exactly on the eye that circles around the showroom's bike.
class GarageCameraCalculator : public engine::Component,
                               public ICameraViewCalculator,
                               public ILateUpdateCalculator {
 public:
  // Set by the template.
  float fieldOfView = 60;  // degrees

  /// Throws if the target has no orbit.
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void LateCalculate() override;

 private:
  engine::Ref<ICameraOrbit> _cameraOrbit;
};

class ShopCameraCalculator : public GarageCameraCalculator {};

/// Looks back at the start line from ahead and beside it, and slowly narrows.
class DragRaceCameraCalculator : public engine::Component,
                                 public ICameraViewCalculator,
                                 public ILateUpdateCalculator {
 public:
  // --- set by the template
  engine::Vector3 offset{7, 1.5f, 7};                 // m from the target
  float firstFieldOfView = 65, lastFieldOfView = 55;  // degrees
  float narrowing = 0.75f;                            // degrees a second

  /// The target is this view's own: it goes when the view is left.
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void LateCalculate() override;
  void OnExit() override;

 private:
  engine::Ref<engine::SceneObject> _target;
};

}  // namespace game
