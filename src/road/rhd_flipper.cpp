#include "road/rhd_flipper.h"

#include "data/level_static_data.h"
#include "engine/audio/audio.h"
#include "engine/render/graphics.h"
#include "engine/render/model.h"

namespace game {

void RHDFlipper::EnableRhdIfNeed(const ScriptableAccident& level) {
  _graphics.isMirrored = _models.isMirrored = level.IsMirrored;
  engine::audio::SetMirrored(level.IsMirrored);
}

bool RHDFlipper::IsFlipped() const {
  return _graphics.isMirrored;
}

}  // namespace game
