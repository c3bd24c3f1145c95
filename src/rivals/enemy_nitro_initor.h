// Starts a rival's nitro every few seconds if the road is free. Like the player, rivals get nitro
// for overtaking.
//
// Add this component after CarControl. It stops the nitro in the same frame in which CarControl
// closes the throttle.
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

  float nitroPerOvertake = 1;  // nitro for each overtake; 10 fill the tank

  void Initialize(float minDelay, float maxDelay);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void CollectOvertake(engine::Ref<engine::SceneObject> car);

  float _minDelay = 4, _maxDelay = 10;  // shortest and longest pause between two uses of nitro, s
  float _left = 0;                      // time until the rival uses nitro again, s
};

}  // namespace game
