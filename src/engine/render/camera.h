// A camera in the scene. It looks along the forward direction of its object.
#pragma once
#include <memory>

#include "engine/render/shot.h"
#include "engine/scene/scene.h"

namespace engine {

class DrawnImage;

class Camera : public Component {
 public:
  float fieldOfView = 66;                  // degrees from top to bottom
  float nearest = 0.15f, farthest = 4000;  // m
  /// How much nearer objects appear in a narrow field of view. Sky and fog do not change.
  float lens = 1;
  /// Cameras with a lower number draw first.
  int order = 0;
  /// Layers of objects that the camera shows, one bit each.
  uint32_t layers = ~0u;
  /// Draws into this image instead of the window, with a transparent background. For the user
  /// interface.
  std::shared_ptr<DrawnImage> image;

  /// Light used instead of the world's, for the showroom.
  std::optional<Atmosphere> air;

  /// Replaces the projection computed from `fieldOfView`. May be mirrored (negative x). Set to {}
  /// to remove it.
  std::optional<Matrix4> projection;

  float groundHeight = 0;  // m, of the wet road that reflects
  float groundRise = 0;    // slope: rise in metres for each metre ahead
  float roadBend = 0;      // see View
  /// How much the camera's speed blurs the world: 1 in a race, 0.3 in a crash, 0 at the start.
  float speedBlur = 0;

  /// Position of the camera, if it differs from that of its object. Reset it afterwards.
  std::optional<Pose> eye;

  Event<> BeforeCulling, BeforeDrawing, AfterDrawing;

  /// Returns what the camera shows now, including the effects on its object.
  View GetView() const;
  /// Speed in the last frame.
  Vector3 Velocity() const { return _velocity; }
  /// Call this when the whole world is moved, so that it does not count as speed.
  void Shift(Vector3 way) { _lastPlace += way; }

 protected:
  void OnEnabled() override { _hasLastPlace = false; }

 private:
  friend class Graphics;
  void MeasureVelocity();  // once a frame

  Vector3 _lastPlace, _velocity{0, 0, 0};
  bool _hasLastPlace = false;
};

// --- effects. They belong on the camera's object and can be switched off.

/// Makes bright parts glow. Without this component the strength is 1.
class BloomEffect : public Component {
 public:
  float strength = 1;
};

/// Darkens the edges of the image and shifts their colours apart.
class VignetteEffect : public Component {
 public:
  Vignette settings;
};

class ColorCurvesEffect : public Component {
 public:
  ColorCurves settings;
};

}  // namespace engine
