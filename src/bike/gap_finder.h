// Finds the place across the road where a rider stays clear of cars for longest.
//
//   x = GapFinder(*control, *_traffic).Find(wanted, x);
#pragma once
#include <functional>

namespace game {

class CarControl;
class IRoadTraffic;

class GapFinder {
 public:
  GapFinder(const CarControl& bike, const IRoadTraffic& traffic) : _bike(bike), _traffic(traffic) {}

  /// Returns `wanted` if the road is free there, otherwise the best x. `last` is the previous
  /// result: places far from it count less. `price` can make a place worse, in s of free road.
  float Find(float wanted, float last, const std::function<float(float x)>& price = nullptr) const;
  /// Seconds until the rider would hit a car on the way to x and after.
  float FreeTime(float x) const;

 private:
  const CarControl& _bike;
  const IRoadTraffic& _traffic;
};

}  // namespace game
