// Somebody who drives against everybody. He flashes from far away, and whoever is in his lane draws
// over into the other one. It should be nearly free there: "probability" of a level's stretches.
#pragma once
#include "traffic/car_enemy_spawner.h"
#include "traffic/level_activities.h"

namespace game {

class KamikazeSpawner : public ActivitySpawner {
 public:
  // --- set by the template
  float speed = 34;  // m/s

  void Constructor(Race& race) { _race = &race; }
  void Spawn() override { Drive().Forget(); }

 protected:
  void OnUpdate() override;

 private:
  engine::Task<> Drive();

  Race* _race = nullptr;
  CarEnemySpawner::Car _car;
  int _generation = 0;  // of the car: later it may drive for others
};

}  // namespace game
