// Where across the road a rider meets no car for longest.
//
//   x = FreeWay(*control, *_traffic).Find(wanted, x);
#pragma once
#include <functional>

namespace game {

class CarControl;
class IRoadTraffic;

class FreeWay {
 public:
  FreeWay(const CarControl& bike, const IRoadTraffic& traffic) : _bike(bike), _traffic(traffic) {}

  /// `wanted`, as long as that is free; else the best place. He is on his way to `last`. `price`
  /// says what else speaks against a place: in s of free road.
  float Find(float wanted, float last, const std::function<float(float x)>& price = nullptr) const;
  /// How long he meets nothing on his way over to x and there, s.
  float FreeTime(float x) const;

 private:
  const CarControl& _bike;
  const IRoadTraffic& _traffic;
};

}  // namespace game
