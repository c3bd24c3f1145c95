// What is seen of the safe: fewer gems in it after each loss, and those that fly off.
#pragma once
#include <vector>

#include "classic/heist/safe.h"
#include "engine/render/particle_system.h"

namespace classic {

class GemAmountPresenter : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<Safe> safe;
  std::vector<engine::Ref<engine::SceneObject>> gems;  // the first ones go first

  void Present(int current, int max);

 protected:
  void OnStart() override;
};

/// The more are lost, the longer they spray.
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
