// What is equal for a whole picture: where the eye is, light and air. Every shader reads it, and
// whoever draws a pass asks here where something is seen.
#pragma once
#include "engine/render/gl.h"
#include "engine/render/quality.h"
#include "engine/render/shot.h"

namespace engine {

class ShadowMap;

class Frame {
 public:
  /// Of a picture so many pixels large. The shadow map fits the shot already.
  void Follow(const Shot& shot, int width, int height, const Quality& quality,
              const ShadowMap& shadows);

  Vector3 Eye() const { return _eye; }
  float Speed() const { return _values.air.w; }  // 0 to 1
  /// By a projection that exchanges left and right.
  bool IsMirrored() const { return _isMirrored; }

  /// Where something far away in this direction is seen, 0 to 1.
  Vector2 OnScreen(Vector3 way) const;
  /// The world's up on the screen, there.
  Vector2 UpOnScreen(Vector3 way) const;
  /// How straight this direction leads away from the eye, or toward it.
  float Straightness(Vector3 way) const {
    return std::abs((_values.projection * Vector4(way, 0)).w);
  }
  /// None: it cannot shine into the picture.
  std::optional<Vector2> SunOnScreen(const Atmosphere& air) const;

 private:
  /// As the shaders read them, see shaders.cpp. Places count from the eye, so that they stay exact
  /// far down the road; colours are amounts of light.
  struct Values {
    Matrix4 projection;  // from the eye's place, not turned, to the screen
    Matrix4 shadow;      // to the shadow map, -1 to 1
    Vector4 eye;         // x and z wrapped; height above the ground; seconds
    Vector4 screen;      // 1 / width, 1 / height of what is drawn into; how far grit is drawn out
    Vector4 bend;        // strength, from, at most (m); how much the ground rises
    Vector4 sun;         // toward the disc; how much shadows darken
    Vector4 seenSun;     // toward where it is drawn; lens
    Vector4 light;       // toward where its light comes from; its path on wet ground
    Vector4 lightColor;
    Vector4 ambient[5];        // up, ahead, sideways, back, down
    Vector4 rimWarm, rimCold;  // colours; how much finer than in a race the shadow map is
    Vector4 hero;              // place of the light that rides along
    Vector4 heroColor;
    Vector4 lamps[2];  // x, height, one of them along the road, spacing
    Vector4 lampColor;
    Vector4 fog;     // colour, start
    Vector4 fogSun;  // colour, 1 / length
    Vector4 air;     // most fog, exposure, wetness, speed 0 to 1
  };

  Values _values;
  gl::Buffer _buffer;
  Vector3 _eye;
  float _aspect = 1;  // width / height
  bool _isMirrored = false;
};

}  // namespace engine
