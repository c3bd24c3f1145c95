// Returns random numbers and unique ids.
#pragma once
#include <cstdint>

namespace game {

class RandomService {
 public:
  /// Returns a positive id. It is larger than all earlier ids.
  int64_t GenerateId();
  /// Returns a number from `min` to `max`, both included.
  float Range(float min, float max);
  /// Returns a number from `min` to `max - 1`.
  int Range(int min, int max);

 private:
  int64_t _lastId = 0;
};

}  // namespace game
