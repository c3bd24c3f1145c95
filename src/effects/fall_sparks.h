// Shows sparks and fire at the player's bike after a crash. They last while the camera shows the
// rider and the bike together. While the camera is low, the bike has no shadow.
#pragma once
#include "bike/thrown_off.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/particle_system.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class MotoDeath;
class SkidMark;

class FallSparks : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<MotoDeath> death;
  engine::Ref<engine::ParticleSystem> sparks;  // sparks, together with their child effects
  engine::Ref<SkidMark> mark;
  float lasts = CloseTogether;       // duration of the sparks, s
  float rises = 0.5f, ahead = 0.1f;  // speed upward and ahead, as a share of the speed to the side
  float low = SeenTogether;          // time for which the camera is low, s

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Fall();
  void TakeShadow();
  void GiveShadowBack();

  float _left = 0;  // s
  std::vector<std::pair<engine::Ref<engine::MeshRenderer>, engine::Shade>> _shades;
};

}  // namespace game
