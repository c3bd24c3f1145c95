// Where a coin would lead into a car or lie before it, it is out of sight until the car has gone:
// yellow among yellow, nobody at full speed tells one from the other. The same holds for all that
// can be collected. Who rides there all the same still gets it.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class CarEnemySpawner;
class IRoadTraffic;

class CoinsNearCars : public engine::Component {
 public:
  engine::Ref<CarEnemySpawner> spawner;  // set by the template

  void Constructor(const IRoadTraffic& traffic) { _traffic = &traffic; }

 protected:
  void OnUpdate() override;

 private:
  /// `way`: m from the player to this place.
  bool IsNearCar(engine::Vector3 place, float way) const;

  const IRoadTraffic* _traffic = nullptr;
};

}  // namespace game
