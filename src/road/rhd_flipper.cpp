#include "road/rhd_flipper.h"

#include "data/firebase_parameters.h"
#include "engine/audio/audio.h"
#include "engine/device/settings_store.h"
#include "engine/render/graphics.h"
#include "engine/render/model.h"

namespace game {

namespace {
// Name under which the player's choice between left-hand and right-hand traffic is saved. Nothing
// is saved before the player chooses.
constexpr const char* HandKey = "DrivesOnLeft";
}  // namespace

void RHDFlipper::EnableRhdIfNeed() {
  Mirror(IsEnableFeature() && DrivesOnLeft());
}

void RHDFlipper::Mirror(bool isMirrored) {
  _graphics.isMirrored = _models.isMirrored = isMirrored;
  engine::audio::SetMirrored(isMirrored);
}

bool RHDFlipper::IsFlipped() const {
  return _graphics.isMirrored;
}

bool RHDFlipper::IsEnableFeature() const {
  return _parameters.RHDEnableFeature;
}

bool RHDFlipper::DrivesOnLeft() const {
  return _settings.GetInt(HandKey, _parameters.UseRHD) != 0;
}
void RHDFlipper::DriveOnLeft(bool isLeft) {
  _settings.SetInt(HandKey, isLeft);
}

}  // namespace game
