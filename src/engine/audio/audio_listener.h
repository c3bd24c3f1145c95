// The ears of the scene: on the music in the lobby, on the player's bike in a race. With several,
// the youngest hears; with none, the last place stays.
#pragma once
#include "engine/audio/audio.h"
#include "engine/scene/component.h"

namespace engine {

class AudioListener : public Component {
 protected:
  void OnLateUpdate() override { audio::SetListener(transform.WorldPose()); }
};

}  // namespace engine
