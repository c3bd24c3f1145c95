// How the finished picture of a place is graded. Part of its file, assets/levels/roads/*.json:
//
//   "PostEffects": {"Settings": [{"saturation": 0.9, "blueChannel": [0.02, 0.14, …, 1]}]}
#pragma once
#include <string_view>
#include <vector>

#include "engine/content/record.h"

namespace game {

/// A curve has nine values from dark to light; without any it changes nothing.
struct ColorCorrectionSetting {
  RECORD(ColorCorrectionSetting);
  FIELD(float, saturation) = 1;
  FIELD(std::vector<float>, redChannel);
  FIELD(std::vector<float>, greenChannel);
  FIELD(std::vector<float>, blueChannel);
};

struct PostEffectPreset {
  RECORD(PostEffectPreset);
  FIELD(std::vector<ColorCorrectionSetting>, Settings);  // one after the other; the last word holds
};
/// Throws for a curve that has not nine values, and names it.
void Check(const PostEffectPreset& preset, std::string_view scene);

}  // namespace game
