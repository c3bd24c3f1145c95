// Lights the nitro of a rival, every few seconds, as soon as the road is free for it. He earns it
// by overtaking, as the player does.
//
// Must stand below CarControl on the bike: it ends a nitro that no throttle holds.
#pragma once
#include "bike/nitro.h"

namespace game {

class OvertakeRegister;
class RivalMind;

class EnemyNitroInitor : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<Nitro> nitro;
  engine::Ref<CarControl> control;
  engine::Ref<RivalMind> mind;
  engine::Ref<OvertakeRegister> overtakes;

  float nitroPerOvertake = 1;  // points

  void Initialize(float minDelay, float maxDelay);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void CollectOvertake(engine::Ref<engine::SceneObject> car);

  float _minDelay = 4, _maxDelay = 10;  // s
  float _left = 0;                      // s until the next one
};

}  // namespace game
