#include "road/lanes.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace game {

float LeftEdge(LineCount lines) {
  return -LaneWidth * static_cast<float>(std::min(lines, LineCount::Four)) + LaneWidth;
}

float LeftSteerBorder(LineCount lines) {
  using enum LineCount;
  switch (lines) {
    case Two:
      return -2.85f;
    case Three:
      return -7.2f;
    case Four:
    case FourAndTrafficLeft:
    case FourAndTrafficRight:
      return -10.55f;
  }
  throw std::out_of_range(
      fmt::format("lineCount: there is no road of kind {}", static_cast<int>(lines)));
}

}  // namespace game
