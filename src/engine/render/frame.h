// The values that all shaders read while a frame is drawn, such as the camera, light and air. Also
// calculates where distant things, such as the sun, appear on the screen.
#pragma once
#include "engine/render/gl.h"
#include "engine/render/quality.h"
#include "engine/render/shot.h"

namespace engine {

class ShadowMap;

class Frame {
 public:
  /// Sets all values for a frame with this size in pixels. Call ShadowMap::Fit first. `sunShare` is
  /// how much of the sun is visible, 0 to 1.
  void Follow(const Shot& shot, int width, int height, const Quality& quality,
              const ShadowMap& shadows, float sunShare);

  Vector3 Eye() const { return _eye; }
  float Speed() const { return _values.air.w; }  // speed of the camera: 0 at rest, 1 at full speed
  /// True if the projection swaps left and right.
  bool IsMirrored() const { return _isMirrored; }

  /// Returns where a direction appears on the screen, 0 to 1.
  Vector2 OnScreen(Vector3 way) const;
  /// Returns the direction in which an upright pole points on the screen. The pole stands where the
  /// direction `way` appears.
  Vector2 UpOnScreen(Vector3 way) const;
  /// Returns 1 if the direction points straight away from the camera or toward it. Returns 0 if it
  /// points sideways.
  float Straightness(Vector3 way) const {
    return std::abs((_values.projection * Vector4(way, 0)).w);
  }
  /// Returns the position of the sun on the screen, or nothing if its rays are not visible.
  std::optional<Vector2> SunOnScreen(const Atmosphere& air) const;
  /// True if the whole sun is on the screen.
  bool IsSunOnScreen(const Atmosphere& air) const;

 private:
  /// The values in the format of the shaders (see shaders.cpp). Positions are relative to the
  /// camera, so that they stay exact on long roads. Colours are amounts of light.
  struct Values {
    Matrix4 projection;  // turns directions in the world into points on the screen
    Matrix4 shadow;      // turns positions into points on the shadow map, -1 to 1
    Vector4 eye;         // xz: position, y: height above the ground, w: time in seconds
    // xy: 1 / size in pixels, z: shaders look for shadows from a point this far above a face, m.
    Vector4 screen;
    Vector4 bend;     // bend of the road: x: strength, y: start, z: length; w: slope of the ground
    Vector4 sun;      // xyz: direction to the sun, w: strength of shadows
    Vector4 seenSun;  // xyz: direction in which the sun is drawn, w: enlarges all but the sky
    // xyz: direction from which the sun lights objects, usually a little above the visible sun.
    // w: how strongly the sea reflects this light. 0 while something hides the sun.
    Vector4 light;
    Vector4 lightColor;
    // Reflection of the sun or moon on road and sea. rgb: colour, w: strength on the road. A little
    // of it remains while something hides the sun.
    Vector4 sunPath;
    Vector4 ambient[5];  // light from above, ahead, the sides, behind and below
    // rgb: colour of objects at their edges toward the sun. w: how many times finer the shadow map
    // is from left to right than in a race.
    Vector4 rimWarm;
    // rgb: colour of objects at their edges away from the sun. w: how many times finer the shadow
    // map is from top to bottom than in a race.
    Vector4 rimCold;
    // xyz: position of the light that follows the player. w: 1 while the camera shows a fall from
    // close above the road, otherwise 0. Patterns on the road are then drawn out by the speed.
    Vector4 hero;
    // rgb: colour of this light. w: how strongly the sun gilds the edges of riders, 0 to 1.
    Vector4 heroColor;
    // The two rows of street lamps. xyz: position of one lamp, w: distance to the next lamp.
    Vector4 lamps[2];
    Vector4 lampColor;
    Vector4 fog;     // rgb: colour, w: distance at which the fog starts, m
    Vector4 fogSun;  // rgb: colour toward the sun, w: how quickly the fog thickens, 1/m
    Vector4 air;     // x: maximum fog, y: exposure, z: wetness, w: speed of the camera, 0 to 1
  };

  Values _values;
  gl::Buffer _buffer;
  Vector3 _eye;
  float _aspect = 1;  // width / height
  bool _isMirrored = false;
};

}  // namespace engine
