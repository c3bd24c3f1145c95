// An eye of the scene: it sees along its object's forward direction.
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
  /// So much a narrow field of view brings things nearer, but neither the sky nor the haze.
  float lens = 1;
  /// Cameras draw in rising order.
  int order = 0;
  /// Which layers of objects it sees, a bit each.
  uint32_t layers = ~0u;
  /// Draws in here instead of the window, only its things on a clear ground. For the interface.
  std::shared_ptr<DrawnImage> image;

  /// Light of its own in place of the world's: a showroom.
  std::optional<Atmosphere> air;

  /// In place of the one from the angle; a mirrored one (x negative) is fine. Reset: {}.
  std::optional<Matrix4> projection;

  float groundHeight = 0;  // of the wet road that mirrors, m
  float groundRise = 0;    // its slope, for each metre ahead
  float roadBend = 0;      // see View
  /// How much its own speed blurs the world: 1 in a race, 0.3 in a crash, 0 at the start.
  float speedBlur = 0;

  /// Where it sees from in place of its object's pose; whoever sets it takes it back.
  std::optional<Pose> eye;

  Event<> BeforeCulling, BeforeDrawing, AfterDrawing;

  /// What it shows now, with the effects on its object.
  View GetView() const;
  /// Of the last frame.
  Vector3 Velocity() const { return _velocity; }
  /// The world is moved this far, and its object with it: that is no speed.
  void Shift(Vector3 way) { _lastPlace += way; }

 protected:
  void OnEnabled() override { _hasLastPlace = false; }

 private:
  friend class Graphics;
  void Follow();  // its speed, once a frame

  Vector3 _lastPlace, _velocity{0, 0, 0};
  bool _hasLastPlace = false;
};

// --- effects, on the camera's object; switching one off takes its effect away

/// Light that spills over its edges. Without this component cameras have it at strength 1.
class BloomEffect : public Component {
 public:
  float strength = 1;
};

/// The picture's edges: darker, with colours drawn apart.
class VignetteEffect : public Component {
 public:
  Vignette settings;
};

class ColorCurvesEffect : public Component {
 public:
  ColorCurves settings;
};

}  // namespace engine
