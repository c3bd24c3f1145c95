// Hears the scene from the position of its object, for example from the player's bike in a race. If
// there are several listeners, the newest one counts. Without any listener, the scene is still
// heard from the last position.
#pragma once
#include "engine/audio/audio.h"
#include "engine/scene/component.h"

namespace engine {

class AudioListener : public Component {
 protected:
  void OnLateUpdate() override { audio::SetListener(transform.WorldPose()); }
};

}  // namespace engine
