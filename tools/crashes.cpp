// Causes crashes on every kind of road and checks what the camera shows:
//
//   build/tool_crashes [COUNT [SEED [LEVEL]]]
//
// Half of the roads are shown on a tall phone. Ends with an error if the camera shows a crash
// badly: from inside an object, without the rider or one of his limbs, with only sky behind the
// rider, with a bike that goes through its rider, or with a car that turns over. The camera must
// not jerk, either. See tests/support/many_crashes.h.
#include <fmt/core.h>

#include "../tests/support/many_crashes.h"

int main(int count, char** arguments) {
  const auto number = [&](int index, int otherwise) {
    return count > index ? std::atoi(arguments[index]) : otherwise;
  };
  // Levels with all kinds of roads: one-way and two-way, wide and narrow.
  std::vector<int> levels{3, 4, 8, 13, 9, 11, 7, 18, 12, 56};
  if (const int only = number(3, -1); only >= 0) levels = {only};
  const int each = std::max(1, number(1, 200) / int(levels.size()));
  fmt::print(
      "level  crashes  frames  nearest  too near  apart  cut off  small  sky  empty road  pierced  "
      "overturned  jerks  from above\n");
  int faults = 0;
  for (size_t i = 0; i < levels.size(); ++i) {
    game::ManyCrashes game(levels[i], number(2, 1), i % 2 == 1,
                           i % 4 < 2 ? game::ManyCrashes::Tall : game::ManyCrashes::Usual);
    const auto& seen = game.Crash(each);
    fmt::print(
        "{:5}  {:7}  {:6}  {:7.2f}  {:8}  {:5}  {:7}  {:5}  {:3}  {:10}  {:7}  {:10}  {:5}  "
        "{:10}\n{}",
        levels[i], seen.crashes, seen.frames, seen.nearest, seen.tooNear, seen.notTogether,
        seen.cutOff, seen.tooSmall, seen.beforeTheSky, seen.withoutCars, seen.pierced,
        seen.overturned, seen.jerks, seen.fromAbove, seen.trouble);
    faults += seen.tooNear + seen.notTogether + seen.cutOff + seen.tooSmall + seen.beforeTheSky +
              seen.withoutCars + seen.pierced + seen.overturned + seen.jerks;
  }
  return faults > 0;
}
