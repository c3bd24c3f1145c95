#include "road/rhd_flipper.h"

#include "data/firebase_parameters.h"
#include "data/level_static_data.h"
#include "engine/audio/audio.h"
#include "engine/render/graphics.h"
#include "engine/render/model.h"

namespace game {

void RHDFlipper::EnableRhdIfNeed(const ScriptableAccident& level) {
  const bool isMirrored = _parameters.RHDEnableFeature && level.IsMirrored != _parameters.UseRHD;
  _graphics.isMirrored = _models.isMirrored = isMirrored;
  engine::audio::SetMirrored(isMirrored);
}

bool RHDFlipper::IsFlipped() const {
  return _graphics.isMirrored;
}

}  // namespace game
