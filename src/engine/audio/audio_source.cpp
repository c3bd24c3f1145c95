#include "engine/audio/audio_source.h"

#include "engine/scene/scene_object.h"

namespace engine {

/// True if a sound may start. Does not rely on OnEnabled, because another component may play a
/// sound before that call.
bool AudioSource::MayPlay() const {
  return IsEnabled() && !IsDying() && object.IsActive();
}

}  // namespace engine
