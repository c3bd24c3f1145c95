#include "engine/audio/audio_source.h"

#include "engine/scene/scene_object.h"

namespace engine {

/// True if a sound may start. Can be true before OnEnabled runs, because other components may play
/// a sound that early.
bool AudioSource::MayPlay() const {
  return IsEnabled() && !IsDying() && object.IsActive();
}

}  // namespace engine
