// Puts a car on the road that drives on the wrong side. It flashes its headlights, and the other
// drivers move to the next lane. Levels should use it where there is little traffic, so that the
// others have room.
#pragma once
#include "traffic/car_enemy_spawner.h"
#include "traffic/level_activities.h"

namespace game {

class KamikazeSpawner : public ActivitySpawner {
 public:
  // --- set by the template
  float speed = 34;  // speed of the car, m/s

  void Constructor(Race& race) { _race = &race; }
  void Spawn() override { Drive().Forget(); }

 protected:
  void OnUpdate() override;

 private:
  engine::Task<> Drive();

  Race* _race = nullptr;
  CarEnemySpawner::Car _car;
  // Number of the car's present use (see CarEnemy::Generation). If the car has another number, it
  // was removed and is now used as another car.
  int _generation = 0;
};

}  // namespace game
