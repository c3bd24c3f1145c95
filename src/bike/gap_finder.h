// Finds the x at which a rider stays clear of cars for longest.
//
//   x = GapFinder(*control, *_traffic).Find(wanted, x);
#pragma once
#include <functional>

namespace game {

class CarControl;
class RoadTrafficService;

class GapFinder {
 public:
  GapFinder(const CarControl& bike, const RoadTrafficService& traffic)
      : _bike(bike), _traffic(traffic) {}

  /// Returns `wanted` if the road stays free there. Otherwise returns the x that stays free
  /// longest, and prefers places near `last`, the previous result. `price` returns how many seconds
  /// to take off for a place.
  float Find(float wanted, float last, const std::function<float(float x)>& price = nullptr) const;
  /// Returns the seconds until the rider hits a car on the way to `x` or at `x`.
  float FreeTime(float x) const;

 private:
  const CarControl& _bike;
  const RoadTrafficService& _traffic;
};

}  // namespace game
