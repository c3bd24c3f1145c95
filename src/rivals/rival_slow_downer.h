// Slows down a rival who is too far ahead, until the player is near. Skilled rivals slow down less.
// Works on all rivals but the one whom BattleService has picked to stay near the player.
#pragma once
#include "bike/car_control.h"
#include "engine/scene/scene.h"

namespace game {

class StaticDataService;

class RivalSlowDowner : public engine::Component {
 public:
  engine::Ref<CarControl> rival;  // set by the template

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }
  void Initialize(engine::Ref<CarControl> player) { _player = player; }

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;

 private:
  engine::Routine ChangeLiftOff();

  StaticDataService* _staticData = nullptr;
  engine::Ref<CarControl> _player;
  float _intensity = 0;
  float _liftOffDistance = 0;  // lead at which the rival slows down, m
};

}  // namespace game
