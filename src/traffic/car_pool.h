// The cars of a level that are not on the road: those made ahead of time, and those that have come
// back from it. A seed decides the kind of a car.
#pragma once
#include <functional>
#include <vector>

#include "engine/async/task.h"
#include "engine/scene/scene.h"
#include "traffic/car_catalogue.h"
#include "traffic/car_enemy.h"

namespace game {

class GameFactory;

class CarPool : public engine::Component {
 public:
  using Car = engine::Ref<CarEnemy>;

  void Constructor(GameFactory& factory) { _factory = &factory; }

  /// Before a race. `prepare` tells each new car what all cars of the level know.
  void Begin(CarCatalogue kinds, std::function<void(CarEnemy&)> prepare);
  CarCategoryId CategoryOf(int seed) const { return _kinds.CategoryOf(seed); }

  /// Makes the first `immediatelyCount` now and the others one a frame.
  engine::Task<> Fill(std::vector<int> seeds, int immediatelyCount);
  /// One that waits here, or a new one. It is switched off.
  engine::Task<Car> Take(int seed);
  void PutBack(const Car& car);

  /// A small car of this seed's kind waits here.
  bool HasSmall(int seed) const;
  size_t Count() const { return _cars.size(); }

 protected:
  void OnDestroyed() override;

 private:
  engine::Task<Car> Make(TrafficTypeId type);
  engine::Routine FillLater(std::vector<int> seeds);

  GameFactory* _factory = nullptr;
  CarCatalogue _kinds;
  std::function<void(CarEnemy&)> _prepare;
  engine::Ref<engine::SceneObject> _population;  // all cars hang below it
  std::vector<Car> _cars;
};

}  // namespace game
