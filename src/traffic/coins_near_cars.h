// Hides coins and other items that are close to a car or would lead the player into one. At full
// speed, yellow coins and yellow cars look alike. A hidden item can still be collected.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class CarEnemySpawner;
class RoadTrafficService;

class CoinsNearCars : public engine::Component {
 public:
  engine::Ref<CarEnemySpawner> spawner;  // set by the template

  void Constructor(const RoadTrafficService& traffic) { _traffic = &traffic; }

 protected:
  void OnUpdate() override;

 private:
  /// True if a car is close to `place`. `distance`: m from the player to `place`.
  bool IsNearCar(engine::Vector3 place, float distance) const;

  const RoadTrafficService* _traffic = nullptr;
  float _untilCheck = 0;  // time until the next check, s
};

}  // namespace game
