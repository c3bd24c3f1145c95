#include "traffic/car_catalogue.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <stdexcept>

namespace game {

CarCatalogue::CarCatalogue(const TrafficAsset& asset) {
  for (const CarWithProbability& car : asset.Cars)
    _cars.insert(std::ranges::upper_bound(_cars, car.Probability, std::greater(),
                                          &CarWithProbability::Probability),
                 car);
  // Adds the weights in sorted order. In another order, rounding would change the sum a little, and
  // all seeds would pick other cars.
  for (const CarWithProbability& car : _cars) _sum += car.Probability;
}

CarCategoryId CarCatalogue::CategoryOf(int seed) const {
  return _cars.empty() ? CarCategoryId::Unknown : Draw(seed).CarCategoryId;
}

const CarWithProbability& CarCatalogue::Draw(int seed) const {
  if (_cars.empty()) throw std::out_of_range("a level's catalogue of traffic has no cars");
  const float place = std::fmod(std::abs(static_cast<float>(seed)), _sum);
  float total = 0;
  for (const auto& car : _cars) {
    total += car.Probability;
    if (place <= total) return car;
  }
  return _cars.back();
}

}  // namespace game
