// Pops from the exhaust when the throttle is released: the longer it was held, the more.
#pragma once
#include <vector>

#include "engine/render/particle_system.h"
#include "engine/scene/scene.h"

namespace bike {
class CarControl;
}
namespace flow {
class IGameService;
}

namespace presentation {

class CarSound;

class ExhaustEffect : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<bike::CarControl> control;
  engine::Ref<CarSound> sound;
  /// A burst of flame each. Without one it does not pop: electric bikes.
  std::vector<engine::Ref<engine::ParticleSystem>> popping;
  float pfx_update_period = 0.12f;          // s
  float popping_accumulation_rate = 1.55f;  // pops for each second of throttle
  float mostPops = 9;
  float popping_delay_offset = -1;  // a very short push after a series gives none

  void Constructor(flow::IGameService& game) { _game = &game; }

 protected:
  void OnStart() override { Watch(); }

 private:
  engine::Routine Watch();
  engine::Routine Pop();

  flow::IGameService* _game = nullptr;
  engine::Routine _pops;
  float _accumulated = 0;
  bool _isReady = false;
};

}  // namespace presentation
