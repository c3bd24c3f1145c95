#include "engine/audio/audio_source.h"

#include "engine/scene/scene_object.h"

namespace engine {

/// Its neighbours may use it before its own turn to be enabled.
bool AudioSource::MayPlay() const {
  return IsEnabled() && !IsDying() && object.IsActive();
}

}  // namespace engine
