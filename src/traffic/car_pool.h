// Holds the cars of a level that are not on the road. Some were made ahead of time, others have
// come back from the road. A number, the seed, decides which kind of car `Take` returns.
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

  /// Prepares a race. `prepare` is called for each new car.
  void Begin(CarCatalogue kinds, std::function<void(CarEnemy&)> prepare);
  CarCategoryId CategoryOf(int seed) const { return _kinds.CategoryOf(seed); }

  /// Makes a car for each seed: the first `immediatelyCount` cars at once, then one each frame.
  engine::Task<> Fill(std::vector<int> seeds, int immediatelyCount);
  /// Returns a car from the pool, or a new one. The car is switched off.
  engine::Task<Car> Take(int seed);
  void PutBack(const Car& car);

  /// True if Take would return a small car for this seed, without having to make a new one.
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
  engine::Ref<engine::SceneObject> _population;  // parent of all cars
  std::vector<Car> _cars;
};

}  // namespace game
