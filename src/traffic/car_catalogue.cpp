#include "traffic/car_catalogue.h"

#include <cmath>
#include <stdexcept>
#include <utility>

namespace game {

CarCatalogue::CarCatalogue(const TrafficAsset& asset) {
  for (const CarWithProbability& car : asset.Cars) {
    _cars.push_back(car);
    for (size_t i = _cars.size() - 1; i > 0 && _cars[i].Probability > _cars[i - 1].Probability; --i)
      std::swap(_cars[i], _cars[i - 1]);
  }
  // Adds the sorted numbers, because rounding makes the sum depend on their order. With another
  // sum, all seeds would pick other cars.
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
