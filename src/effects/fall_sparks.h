// Sparks and fire of the player's bike once it has lost its rider: they stay with it as long as one
// picture holds both, and one sees what threw him off. Seen from so low, the bike has no shadow.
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
  engine::Ref<engine::ParticleSystem> sparks;  // what hangs below them burns along
  engine::Ref<SkidMark> mark;
  float lasts = CloseTogether;       // s
  float rises = 0.5f, ahead = 0.1f;  // shares of their way to the side
  float low = SeenTogether;          // s, as long as one looks at it from the road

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
