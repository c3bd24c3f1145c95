// Starts a rival's nitro every few seconds, if the road is free. Rivals fill their tank by
// overtaking, like the player.
//
// Add this component to the bike after CarControl, because it stops the nitro when the throttle is
// closed.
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

  float nitroPerOvertake = 1;  // nitro points for each overtake

  void Initialize(float minDelay, float maxDelay);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void CollectOvertake(engine::Ref<engine::SceneObject> car);

  float _minDelay = 4, _maxDelay = 10;  // least and longest time between two starts, s
  float _left = 0;                      // seconds until the next start
};

}  // namespace game
