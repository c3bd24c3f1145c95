/*
 * Throws at the first colour curve whose length is neither 0 nor 9, so one error is reported at a
 * time.
 */
#include "road/post_effect.h"

#include <fmt/format.h>

#include "engine/content/content_error.h"

namespace game {

void Check(const PostEffectPreset& preset, std::string_view scene) {
  // The index counts from 0, so the message calls a bad curve in the second set Settings[1].
  for (size_t i = 0; i < preset.Settings.size(); ++i)
    for (const auto& [name, channel] :
         {std::pair("redChannel", &ColorCorrectionSetting::redChannel),
          {"greenChannel", &ColorCorrectionSetting::greenChannel},
          {"blueChannel", &ColorCorrectionSetting::blueChannel}})
      if (const auto& curve = preset.Settings[i].*channel; !curve.empty() && curve.size() != 9)
        throw engine::ContentError(fmt::format(
            "{}: PostEffects.Settings[{}].{} has {} values, not 9", scene, i, name, curve.size()));
}

}  // namespace game
