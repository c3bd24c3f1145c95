#include "traffic/seeded_random.h"

#include <climits>

namespace game {

namespace {

constexpr int Start = 161803398;
constexpr int Count = 55;

/// Adds INT_MAX to a negative difference, so that the result is never negative.
int Wrapped(int difference) {
  return difference < 0 ? difference + INT_MAX : difference;
}

}  // namespace

// Each number is the difference of the numbers 55 and 34 places before it (a subtractive
// generator).
SeededRandom::SeededRandom(int seed) {
  int last = Start - (seed == INT_MIN ? INT_MAX : seed < 0 ? -seed : seed);
  int next = 1;
  _numbers[Count] = last;
  for (int i = 1; i < Count; ++i) {
    const int place = 21 * i % Count;
    _numbers[place] = next;
    next = Wrapped(last - next);
    last = _numbers[place];
  }
  for (int round = 0; round < 4; ++round) {
    for (int i = 1; i <= Count; ++i) {
      const auto difference = static_cast<unsigned>(_numbers[i]) -
                              static_cast<unsigned>(_numbers[1 + (i + 30) % Count]);
      _numbers[i] = Wrapped(static_cast<int>(difference));
    }
  }
}

int SeededRandom::Next() {
  if (++_one > Count) _one = 1;
  if (++_other > Count) _other = 1;
  int number = _numbers[_one] - _numbers[_other];
  if (number == INT_MAX) --number;
  return _numbers[_one] = Wrapped(number);
}

int SeededRandom::Next(int low, int high) {
  const double share = Next() * (1.0 / INT_MAX);
  return low + static_cast<int>(share * (static_cast<double>(high) - low));
}

}  // namespace game
