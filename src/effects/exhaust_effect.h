// Shows smoke at the exhaust while the throttle is open. When the throttle closes, the exhaust pops
// and shows small flames. The longer the throttle was open, the more pops there are.
#pragma once

#include "engine/render/particle_system.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class CarSound;

class ExhaustEffect : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<CarSound> sound;
  /// One flame for each exhaust, shown with every pop. Empty for electric bikes, which don't pop.
  std::vector<engine::Ref<engine::ParticleSystem>> popping;
  std::vector<engine::Ref<engine::ParticleSystem>> smoke;
  float pfx_update_period = 0.12f;          // seconds between two checks of the throttle
  float popping_accumulation_rate = 1.55f;  // number of pops for each second with open throttle
  float mostPops = 9;
  // The number of pops starts below 0, so that opening the throttle for a moment gives no pop.
  float popping_delay_offset = -1;

 protected:
  void OnStart() override { Watch(); }

 private:
  engine::Routine Watch();
  engine::Routine Pop();

  engine::Routine _pops;
  float _accumulated = 0;
  bool _isReady = false;
};

}  // namespace game
