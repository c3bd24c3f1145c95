// Plays sounds in the scene. If `reach` is above 0, the sounds come from the position of the
// object. They stop when the object or this component is switched off.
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
