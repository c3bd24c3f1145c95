// Gives the picture the colours that the scene asks for.
#pragma once
#include "engine/render/camera.h"
#include "road/post_effect.h"

namespace game {

class PostEffectApplier : public engine::Component {
 public:
  /// Applies a preset that has passed Check in road/post_effect.h.
  void Apply(const PostEffectPreset& preset);
  void Visit(const ColorCorrectionSetting& setting);
};

}  // namespace game
