// Applies the colour grading of a scene to the camera.
#pragma once
#include "engine/render/camera.h"
#include "road/post_effect.h"

namespace game {

class PostEffectApplier : public engine::Component {
 public:
  /// Applies a preset. It must have passed Check.
  void Apply(const PostEffectPreset& preset);
  void Visit(const ColorCorrectionSetting& setting);
};

}  // namespace game
