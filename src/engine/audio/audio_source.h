// Plays sounds in the scene. With a `reach`, the sound comes from the position of the object. The
// sound stops when the object or this component is switched off.
#pragma once
#include "engine/audio/speaker.h"
#include "engine/scene/component.h"

namespace engine {

class AudioSource : public Component, public Speaker {
 public:
  Vector3 Place() const override { return transform.Position(); }

 protected:
  void OnDisabled() override { Stop(); }
  bool MayPlay() const override;
};

}  // namespace engine
