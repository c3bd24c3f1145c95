/*
 * Makes traffic cars and keeps the idle ones in `_cars`. Begin must run first, because Make needs
 * the kinds' parent object and the callback it stores. Take removes a car from the list and
 * PutBack returns it, so a car in use is not handed out twice.
 */
#include "traffic/car_pool.h"

#include <algorithm>

#include "content/game_factory.h"

namespace game {

void CarPool::Begin(CarCatalogue kinds, std::function<void(CarEnemy&)> prepare) {
  _kinds = std::move(kinds);
  _prepare = std::move(prepare);
  _population = world.FindByName("Population");
}

void CarPool::OnDestroyed() {
  for (const Car& car : _cars)
    if (car) car->object.Destroy();
}

engine::Task<CarPool::Car> CarPool::Make(TrafficTypeId type) {
  const auto object = co_await _factory->CreateTraffic(type, _population);
  object->SetActive(false);
  const Car car = object->Get<CarEnemy>();
  // Set before the callback runs, and used by Take to find a car of the right kind.
  car->TrafficTypeId = type;
  _prepare(*car);
  co_return car;
}

engine::Task<> CarPool::Fill(std::vector<int> seeds, int immediatelyCount) {
  // With 3 seeds and a count of 5, all 3 cars are made here and none are left for FillLater.
  const auto now = std::min(seeds.size(), static_cast<size_t>(immediatelyCount));
  for (size_t i = 0; i < now; ++i) _cars.push_back(co_await Make(_kinds.Pick(seeds[i])));
  seeds.erase(seeds.begin(), seeds.begin() + static_cast<std::ptrdiff_t>(now));
  FillLater(std::move(seeds));
}

engine::Routine CarPool::FillLater(std::vector<int> seeds) {
  for (const int seed : seeds) {
    co_await engine::EndOfFrame();
    _cars.push_back(co_await Make(_kinds.Pick(seed)));
  }
}

engine::Task<CarPool::Car> CarPool::Take(int seed) {
  const TrafficTypeId type = _kinds.Pick(seed);
  // The seed only selects the kind, so a car made for another seed also fits.
  const auto waiting =
      std::ranges::find(_cars, type, [](const Car& car) { return car->TrafficTypeId; });
  if (waiting == _cars.end()) co_return co_await Make(type);
  const Car car = *waiting;
  _cars.erase(waiting);
  co_return car;
}

void CarPool::PutBack(const Car& car) {
  car->object.SetActive(false);
  _cars.push_back(car);
}

bool CarPool::HasSmall(int seed) const {
  const TrafficTypeId type = _kinds.Pick(seed);
  return std::ranges::any_of(_cars, [&](const Car& car) {
    return car->TrafficTypeId == type && car->category == CarCategoryId::SmallCar;
  });
}

}  // namespace game
