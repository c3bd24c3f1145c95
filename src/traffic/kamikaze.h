// Spawns a car that drives against the traffic. It flashes its headlights, and other cars in its
// lane move to the next lane. Use it where the level has little traffic ("probability" of its
// stretches).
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
  int _generation = 0;  // changes if the car was reused for another driver
};

}  // namespace game
