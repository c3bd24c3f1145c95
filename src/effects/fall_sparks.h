// Shows sparks and fire at the player's bike after a crash, while rider and bike are close
// together. At first, also hides the bike's shadow, which looks wrong from the low camera, and
// lights the bike.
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
  // The sparks, with the fire and the splinters as their children.
  engine::Ref<engine::ParticleSystem> sparks;
  engine::Ref<SkidMark> mark;
  float lasts = CloseTogether;  // duration of the sparks, s
  // How far the sparks fly up and back for each metre that they fly to the side.
  float rises = 0.15f, back = 0.2f;

  /// Ends the light of the sparks, and shows the bike's shadow again. The camera calls this when it
  /// leaves the bike.
  void GiveLightBack();

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Fall();
  void Aim();
  void TakeOverLight();

  float _left = 0;  // time until the sparks end, s
  std::vector<std::pair<engine::Ref<engine::MeshRenderer>, engine::Shade>> _shades;
};

}  // namespace game
