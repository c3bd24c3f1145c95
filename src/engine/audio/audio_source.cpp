#include "engine/audio/audio_source.h"

#include "engine/scene/scene_object.h"

namespace engine {

/// Checks the flags itself, because another component may play a sound before this one's OnEnabled.
bool AudioSource::MayPlay() const {
  return IsEnabled() && !IsDying() && object.IsActive();
}

}  // namespace engine
