// The kinds of cars on a level. A seed picks one. Kinds with a greater weight come more often.
#pragma once
#include "data/traffic_settings.h"

namespace game {

class CarCatalogue {
 public:
  CarCatalogue() = default;
  explicit CarCatalogue(const TrafficAsset& asset);

  /// Throws if there are no kinds.
  TrafficTypeId Pick(int seed) const { return Draw(seed).CarPrefab; }
  /// Category of the car that Pick returns. Unknown if there are no kinds.
  CarCategoryId CategoryOf(int seed) const;

 private:
  const CarWithProbability& Draw(int seed) const;

  std::vector<CarWithProbability> _cars;  // the greatest weight first
  float _sum = 0;
};

}  // namespace game
