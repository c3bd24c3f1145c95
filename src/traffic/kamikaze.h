// Spawns a driver who drives against the traffic. The car flashes its headlights, and cars in its
// lane move to the other one. Place it where the level has little traffic ("probability" of its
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
  int _generation = 0;  // tells whether the car was reused by others in the meantime
};

}  // namespace game
