// Quality settings of the graphics. Use Full or Lightest, which are tuned. Other values are for
// experiments.
#pragma once
#include <cstdint>

namespace engine {

struct Quality {
  /// What the wet road reflects. World: all objects, which are drawn a second time. LastPicture:
  /// the last frame, upside down. This is much faster.
  enum class Mirror : uint8_t { None, LastPicture, World };

  // Size of the drawn image, as a share of the window's size. A smaller image is enlarged later.
  float scale = 1;
  bool hasLightPerPixel = true;
  bool hasShadowMap = true;  // if false, cars only have dark spots on the ground
  Mirror mirror = Mirror::World;
  int blurSamples = 8;  // samples for the blur at high speed; 0: no blur
  int bloomSizes = 4;
  // Distance from which simple models are drawn, m. For small objects, this distance is shorter.
  float simpleFrom = 45;
  float sharpSimpleFrom = 45;  // distance from which simple models of bikes are drawn, m
  // Distance from which only a rough outline is drawn, as a multiple of the object's size.
  float outlineFrom = 40;
  // Most triangles and draw calls in one frame. To stay below these limits, simple models are used
  // at shorter distances.
  int mostTriangles = 100'000;
  int mostCalls = 185;  // draw calls
  int samples = 1;      // samples per pixel; 4 looks best, but is too slow without a graphics chip

  static Quality Full() { return {}; }
  /// Returns the full quality with smooth edges, for computers with a graphics chip.
  static Quality FullAndSmooth() { return {.samples = 4}; }
  static Quality Lightest() {
    return {.scale = 0.75f,
            .hasLightPerPixel = false,
            .hasShadowMap = false,
            .mirror = Mirror::LastPicture,
            .blurSamples = 0,
            .bloomSizes = 3,
            .simpleFrom = 10,
            .sharpSimpleFrom = 1.2f,
            .outlineFrom = 6,
            .mostTriangles = 41'500};
  }
  /// Returns the same quality for computers without a graphics chip. There is only one sample per
  /// pixel, because four would take twice as long. The finished image gets smooth edges instead.
  Quality ForProcessor() const {
    Quality quality = *this;
    quality.samples = 1;
    return quality;
  }
  bool operator==(const Quality&) const = default;
  /// True if both qualities use the same shaders. They then differ only in sizes and distances.
  bool HasShadersOf(Quality other) const {
    if ((samples > 1) != (other.samples > 1)) return false;
    other.samples = samples;
    other.scale = scale;
    other.simpleFrom = simpleFrom;
    return other == *this;
  }
};

}  // namespace engine
