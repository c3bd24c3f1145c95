// Plays a thump each time a thrown rider hits the road.
#pragma once
#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"

namespace game {

class Ragdoll;

class FallSound : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<Ragdoll> ragdoll;
  engine::Ref<engine::AudioSource> source;

 protected:
  void OnStart() override;

 private:
  void Thump(float speed);

  double _lastThump = -10;  // game time of the last thump, s
};

}  // namespace game
