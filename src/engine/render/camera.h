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
  float nearest = 0.15f, farthest = 4000;  // only objects between these distances are drawn, m
  /// Makes objects appear larger by this factor, but not the sky and the fog.
  float lens = 1;
  /// Drawing order. Cameras with a lower number draw first.
  int order = 0;
  /// Layers of objects that the camera shows, one bit each.
  uint32_t layers = ~0u;
  /// If set, the camera draws into this image instead of the window, with a transparent background.
  /// Used in the user interface.
  std::shared_ptr<DrawnImage> image;

  /// If set, this light replaces the light of the world. Used for the showroom.
  std::optional<Atmosphere> air;

  /// If set, replaces the projection computed from `fieldOfView`. The projection may be mirrored
  /// (negative x).
  std::optional<Matrix4> projection;

  float groundHeight = 0;  // m, height of the road, which reflects the scene when it is wet
  float groundRise = 0;    // slope of the road: rise in metres for each metre ahead
  /// How strongly the road bends to the left on the screen. Only affects drawing.
  float roadBend = 0;
  /// Strength of the motion blur: 1 in a race, 0.3 in a crash, 0 at the start.
  float speedBlur = 0;

  /// Scenery is drawn at most this many degrees above the horizon, so that it doesn't hide the sun.
  /// Bridges are drawn farther away. Tunnels stay, because the road leads through them.
  float highestScenery = 90;

  Event<> BeforeCulling, BeforeDrawing, AfterDrawing;

  /// Returns the camera's current pose, settings and effects, such as BloomEffect.
  View GetView() const;
  /// Returns the speed of the camera, m/s. Ignores a jerk of a single frame.
  Vector3 Velocity() const { return Median(_velocities); }
  /// Call this when the game moves the whole world, as after each lap of a ring road. The move then
  /// does not count as speed.
  void Shift(Vector3 way) { _lastPlace += way; }
  /// Call this when the camera jumps to another view. `velocity` is the speed at which it moves on,
  /// m/s. Jumps of several metres are also noticed without this call.
  void Cut(Vector3 velocity) { _cut = velocity; }

 protected:
  void OnEnabled() override { _hasLastPlace = false; }

 private:
  friend class Graphics;
  void MeasureVelocity();  // called once a frame

  Vector3 _lastPlace;
  std::array<Vector3, 3> _velocities{};  // speeds in the last three frames, m/s
  bool _hasLastPlace = false;
  std::optional<Vector3> _cut;  // speed after a cut in this frame, m/s
  bool _isNewView = true;       // true if there was a cut since the last picture
};

// --- effects. Add them to the camera's object. They can be switched off.

/// Makes bright parts glow. Without this component, the glow has strength 1.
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
