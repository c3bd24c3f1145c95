// Colour grading of a scene. It is part of the scene's file, assets/levels/roads/*.json:
//
//   "PostEffects": {"Settings": [{"saturation": 0.9, "blueChannel": [0.02, 0.14, …, 1]}]}
#pragma once
#include <string_view>
#include <vector>

#include "engine/content/record.h"

namespace game {

/// One set of colour curves. Each curve has nine values from dark to light. An empty curve changes
/// nothing.
struct ColorCorrectionSetting {
  RECORD(ColorCorrectionSetting);
  FIELD(float, saturation) = 1;
  FIELD(std::vector<float>, redChannel);
  FIELD(std::vector<float>, greenChannel);
  FIELD(std::vector<float>, blueChannel);
};

struct PostEffectPreset {
  RECORD(PostEffectPreset);
  FIELD(std::vector<ColorCorrectionSetting>, Settings);  // colour curves, applied in this order
};
/// Throws if a curve does not have nine values. The error message names the curve.
void Check(const PostEffectPreset& preset, std::string_view scene);

}  // namespace game
