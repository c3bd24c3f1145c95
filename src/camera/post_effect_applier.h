// Gives the picture the colours that the scene asks for.
#pragma once
#include "engine/render/camera.h"
#include "road/post_effect.h"

namespace game {

class PostEffectApplier : public engine::Component {
 public:
  /// Applies the colour grading of a scene to this camera. See road/post_effect.h for its curves.
  void Apply(const PostEffectPreset& preset);
  void Visit(const ColorCorrectionSetting& setting);
};

}  // namespace game
