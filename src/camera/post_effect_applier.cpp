/*
 * Writes a preset's colour settings into the camera's colour curves, one after another, so later
 * ones overwrite earlier ones.
 */
#include "camera/post_effect_applier.h"

#include <algorithm>

namespace game {

using engine::ColorCurves;

namespace {

void Follow(const std::vector<float>& channel, ColorCurves::Curve& curve) {
  // A shorter channel leaves the rest of the curve unchanged, and surplus values are dropped.
  std::copy_n(channel.begin(), std::min(channel.size(), curve.size()), curve.begin());
}

}  // namespace

void PostEffectApplier::Apply(const PostEffectPreset& preset) {
  for (const ColorCorrectionSetting& setting : preset.Settings) Visit(setting);
}

void PostEffectApplier::Visit(const ColorCorrectionSetting& setting) {
  ColorCurves& curves = Get<engine::ColorCurvesEffect>()->settings;
  // Starts from the default saturation, not the present one, so that repeated calls don't
  // multiply.
  curves.saturation = ColorCurves{}.saturation * setting.saturation;
  Follow(setting.redChannel, curves.red);
  Follow(setting.greenChannel, curves.green);
  Follow(setting.blueChannel, curves.blue);
}

}  // namespace game
