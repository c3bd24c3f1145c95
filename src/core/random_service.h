// Numbers by chance, and numbers that never come twice.
#pragma once
#include <cstdint>

namespace game {

class RandomService {
 public:
  /// Positive, and larger than all before it.
  int64_t GenerateId();
  /// Both ends are possible.
  float Range(float min, float max);
  /// Without the upper end.
  int Range(int min, int max);

 private:
  int64_t _lastId = 0;
};

}  // namespace game
