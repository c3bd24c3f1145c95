// The kinds of cars on a level. A seed picks the kind. Kinds with a greater weight are picked more
// often.
#pragma once
#include "data/traffic_settings.h"

namespace game {

class CarCatalogue {
 public:
  CarCatalogue() = default;
  explicit CarCatalogue(const TrafficAsset& asset);

  /// Returns the kind of car for this seed. Throws if the level has no kinds.
  TrafficTypeId Pick(int seed) const { return Draw(seed).CarPrefab; }
  /// Returns the category of the car that Pick returns. Returns Unknown if the level has no kinds.
  CarCategoryId CategoryOf(int seed) const;

 private:
  const CarWithProbability& Draw(int seed) const;

  std::vector<CarWithProbability> _cars;  // kinds of cars, the most frequent first
  float _sum = 0;
};

}  // namespace game
