// The kinds of cars that drive on a level. A seed picks one, the more often the greater its weight.
#pragma once
#include "data/traffic_settings.h"

namespace game {

class CarCatalogue {
 public:
  CarCatalogue() = default;
  explicit CarCatalogue(const TrafficAsset& asset);

  /// Throws when there are no kinds.
  TrafficTypeId Pick(int seed) const { return Draw(seed).CarPrefab; }
  /// Of the same car; Unknown when there are no kinds.
  CarCategoryId CategoryOf(int seed) const;

 private:
  const CarWithProbability& Draw(int seed) const;

  std::vector<CarWithProbability> _cars;  // the greatest weight first
  float _sum = 0;
};

}  // namespace game
