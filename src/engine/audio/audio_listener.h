// Makes its object the place from which the scene is heard: the music in the lobby, the player's
// bike in a race. With several listeners, the newest counts. Without any, the last position is
// kept.
#pragma once
#include "engine/audio/audio.h"
#include "engine/scene/component.h"

namespace engine {

class AudioListener : public Component {
 protected:
  void OnLateUpdate() override { audio::SetListener(transform.WorldPose()); }
};

}  // namespace engine
