// Gives the camera's picture the grading of the place that it shows.
#pragma once
#include "engine/render/camera.h"
#include "road/post_effect.h"

namespace game {

class PostEffectApplier : public engine::Component {
 public:
  /// One that keeps its rules; see Check.
  void Apply(const PostEffectPreset& preset);
  void Visit(const ColorCorrectionSetting& setting);
};

}  // namespace game
