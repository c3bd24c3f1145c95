// The last seconds of a ride: says whether the bike still gains speed or holds its top speed.
#pragma once
#include <deque>

namespace game {

class MaxSpeed {
 public:
  explicit MaxSpeed(size_t length) : _length(length) {}

  void Add(float speed, bool isAccelerate);
  float AverageSpeed() const;
  /// The throttle was held all the time, and the speed stayed.
  bool IsMaxSpeed() const;
  bool IsAccelerate() const;

 private:
  struct Sample {
    float speed;  // m/s
    bool isAccelerate;
  };
  size_t _length;
  std::deque<Sample> _samples;
};

}  // namespace game
