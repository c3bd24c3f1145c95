// Random numbers from a seed. The same seed always gives the same numbers, on every machine. The
// traffic of each level depends on these numbers, so the formula must not change.
#pragma once
#include <array>

namespace game {

class SeededRandom {
 public:
  explicit SeededRandom(int seed);

  /// Returns a number from 0 to 2147483646.
  int Next();
  /// Returns a number from `low` up to, but not including, `high`.
  int Next(int low, int high);

 private:
  std::array<int, 56> _numbers{};  // the last numbers; index 0 is not used
  int _one = 0, _other = 21;
};

}  // namespace game
