// Shows the gems in the safe. After each loss, the lost gems fly off.
#pragma once

#include "classic/heist/safe.h"
#include "engine/render/particle_system.h"

namespace classic {

class GemAmountPresenter : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<Safe> safe;
  std::vector<engine::Ref<engine::SceneObject>> gems;  // in the order in which they disappear

  void Present(int current, int max);

 protected:
  void OnStart() override;
};

/// Lets gems fly out of the safe when a hit costs gems. The more gems are lost, the longer they
/// fly.
class LossGemsVisualizer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<Safe> safe;
  engine::Ref<engine::ParticleSystem> spray;
  float lossForASecond = 25;

 protected:
  void OnStart() override;
  void OnUpdate() override { spray->emits = engine::Time::Now() < _endTime; }

 private:
  double _endTime = 0;
};

}  // namespace classic
