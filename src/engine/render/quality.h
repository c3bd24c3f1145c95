// How much work a picture may cost. Two steps are tuned; the rest is for trying.
#pragma once
#include <cstdint>

namespace engine {

struct Quality {
  enum class Mirror : uint8_t { None, LastPicture, World };  // what the wet road shows

  float scale = 1;  // of the picture's sides, enlarged by the last pass
  bool hasLightPerPixel = true;
  bool hasShadowMap = true;  // else dark cards under and before the cars
  Mirror mirror = Mirror::World;
  int blurSamples = 8;  // 0: only stretched grit shows speed
  int bloomSizes = 4;
  float simpleFrom = 45;        // m, from here on simple models; small things sooner
  float sharpSimpleFrom = 45;   // m, the same for what is sharp: bikes
  float outlineFrom = 40;       // times a thing's size, from here on only its outline
  int mostTriangles = 100'000;  // of meshes; more in sight: simple models sooner
  int mostCalls = 185;          // in all passes; more in the last picture: the same
  int samples = 1;  // for each pixel; 4 is best by far, and cheap on graphics chips only

  static Quality Full() { return {}; }
  /// The full step as graphics chips draw it.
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
  /// Where no graphics chip draws, several points for each pixel would take twice the time; edges
  /// are smoothed afterwards instead.
  Quality ForProcessor() const {
    Quality quality = *this;
    quality.samples = 1;
    return quality;
  }
  bool operator==(const Quality&) const = default;
};

}  // namespace engine
