#include "camera/post_effect_applier.h"

namespace game {

using engine::ColorCurves;

namespace {

void Follow(const std::vector<float>& channel, ColorCurves::Curve& curve) {
  if (channel.empty()) return;
  if (channel.size() != curve.size())
    throw engine::ContentError("a colour curve of PostEffects wants nine values");
  std::ranges::copy(channel, curve.begin());
}

}  // namespace

void PostEffectApplier::Apply(const PostEffectPreset& preset) {
  for (const ColorCorrectionSetting& setting : preset.Settings) Visit(setting);
}

void PostEffectApplier::Visit(const ColorCorrectionSetting& setting) {
  ColorCurves& curves = Get<engine::ColorCurvesEffect>()->settings;
  curves.saturation = ColorCurves{}.saturation * setting.saturation;
  Follow(setting.redChannel, curves.red);
  Follow(setting.greenChannel, curves.green);
  Follow(setting.blueChannel, curves.blue);
}

}  // namespace game
