// Tells whether a bike is still gaining speed or rides at its top speed. Uses the last few seconds.
#pragma once
#include <cstddef>
#include <deque>

namespace game {

class MaxSpeed {
 public:
  explicit MaxSpeed(size_t length) : _length(length) {}

  void Add(float speed, bool isAccelerate);
  float AverageSpeed() const;
  /// True if the bike rides at its top speed: the throttle was open all the time, and the speed
  /// hardly changed.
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
