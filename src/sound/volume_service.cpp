/*
 * Keeps no state; each call sets the engine's pause flag directly.
 */
#include "sound/volume_service.h"

#include "engine/audio/audio.h"

namespace game {

void VolumeService::TurnOn() {
  engine::audio::SetPaused(false);
}
void VolumeService::TurnOff() {
  engine::audio::SetPaused(true);
}

}  // namespace game
