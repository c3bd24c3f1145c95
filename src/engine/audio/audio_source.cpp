#include "engine/audio/audio_source.h"

#include "engine/scene/scene_object.h"

namespace engine {

/// True if a sound may start. Does not wait for OnEnabled, because other components may play a
/// sound before it runs.
bool AudioSource::MayPlay() const {
  return IsEnabled() && !IsDying() && object.IsActive();
}

}  // namespace engine
