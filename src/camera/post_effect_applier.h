// Gives the camera's picture the grading of the place that it shows.
#pragma once
#include "engine/render/camera.h"
#include "road/post_effect.h"

namespace game {

class PostEffectApplier : public engine::Component {
 public:
  /// Throws for a curve that has not nine values.
  void Apply(const PostEffectPreset& preset);
  void Visit(const ColorCorrectionSetting& setting);
};

}  // namespace game
