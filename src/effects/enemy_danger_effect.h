// Makes the front of a car glow while the player passes dangerously close to it. All cars share one
// effect, because the player passes only one car at a time.
#pragma once
#include "bike/overtake_register.h"
#include "engine/render/scene_renderer.h"

namespace game {

class EnemyDangerEffect : public engine::SceneRenderer {
 public:
  // --- set by the template
  engine::Ref<NearMissRegistrar> nearMissRegistrar;
  engine::Color color = engine::Color::Hex(0xFF5A30);

  engine::Bounds WorldBounds() const override;
  void Gather(engine::Shot& shot) override;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void NearMissProcess(NearMissRegistrar::Car car, bool isActive);

  NearMissRegistrar::Car _car;
  bool _isActive = false;
  float _strength = 0;  // brightness of the glow, 0 to 1
};

}  // namespace game
