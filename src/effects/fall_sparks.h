// Sparks and fire of the player's bike once it has lost its rider: they stay with it as long as one
// picture holds both, and one sees what threw him off.
#pragma once
#include "engine/render/particle_system.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class MotoDeath;

class FallSparks : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<MotoDeath> death;
  engine::Ref<engine::ParticleSystem> sparks;  // what hangs below them burns along
  float lasts = 1.2f;                          // s

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Fall();

  float _left = 0;  // s
};

}  // namespace game
