// Values shared by a whole frame, such as the camera, light and air. All shaders read them. This
// class also computes where a direction appears on the screen.
#pragma once
#include "engine/render/gl.h"
#include "engine/render/quality.h"
#include "engine/render/shot.h"

namespace engine {

class ShadowMap;

class Frame {
 public:
  /// Sets all values for a frame with this size in pixels. Call ShadowMap::Fit first.
  void Follow(const Shot& shot, int width, int height, const Quality& quality,
              const ShadowMap& shadows);

  Vector3 Eye() const { return _eye; }
  float Speed() const { return _values.air.w; }  // 0 to 1, where 1 is full speed
  /// True if the projection swaps left and right.
  bool IsMirrored() const { return _isMirrored; }

  /// Returns where a direction appears on the screen, 0 to 1.
  Vector2 OnScreen(Vector3 way) const;
  /// Returns the upward direction on the screen at that point.
  Vector2 UpOnScreen(Vector3 way) const;
  /// Returns 1 if the direction points straight away from the camera or toward it. Returns 0 if it
  /// points sideways.
  float Straightness(Vector3 way) const {
    return std::abs((_values.projection * Vector4(way, 0)).w);
  }
  /// Returns the position of the sun on the screen, or nothing if its rays are not visible.
  std::optional<Vector2> SunOnScreen(const Atmosphere& air) const;

 private:
  /// The values in the format of the shaders (see shaders.cpp). Positions are relative to the
  /// camera, so that they stay exact on long roads. Colours are amounts of light.
  struct Values {
    Matrix4 projection;  // from directions in the world to the screen
    Matrix4 shadow;      // from positions to the shadow map, -1 to 1
    Vector4 eye;         // x and z, wrapped; height above the ground; time in seconds
    Vector4 screen;      // 1 / width; 1 / height; how much speed stretches the grit on the road
    Vector4 bend;        // road bend: strength, start and length in metres; slope of the ground
    Vector4 sun;         // direction to the sun; strength of shadows
    Vector4 seenSun;     // direction in which the sun is drawn; lens
    Vector4 light;       // direction of the sunlight; strength of its reflection on the road
    Vector4 lightColor;
    Vector4 ambient[5];        // light from above, ahead, the sides, behind and below
    Vector4 rimWarm, rimCold;  // edge colours; resolution of the shadow map compared with a race
    Vector4 hero;              // position of the light that follows the player
    Vector4 heroColor;
    Vector4 lamps[2];  // x, height, position of one lamp along the road, spacing
    Vector4 lampColor;
    Vector4 fog;     // colour; start in metres
    Vector4 fogSun;  // colour toward the sun; 1 / length
    Vector4 air;     // maximum fog; exposure; wetness; speed, 0 to 1
  };

  Values _values;
  gl::Buffer _buffer;
  Vector3 _eye;
  float _aspect = 1;  // width / height
  bool _isMirrored = false;
};

}  // namespace engine
