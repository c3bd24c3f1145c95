// Chance that a seed decides: the same seed gives the same numbers on every machine, for ever. The
// traffic of the levels is chosen by it.
#pragma once
#include <array>

namespace game {

class SeededRandom {
 public:
  explicit SeededRandom(int seed);

  /// 0 to 2147483646.
  int Next();
  /// Without the upper end.
  int Next(int low, int high);

 private:
  std::array<int, 56> _numbers{};  // from 1
  int _one = 0, _other = 21;
};

}  // namespace game
