#include "sound/volume_service.h"

#include "engine/audio/audio.h"

namespace presentation {

void VolumeService::TurnOn() {
  engine::audio::SetPaused(false);
}
void VolumeService::TurnOff() {
  engine::audio::SetPaused(true);
}

}  // namespace presentation
