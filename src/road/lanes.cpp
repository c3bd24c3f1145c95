/*
 * Converts between x and lane numbers, and decides from the lane and the kind of road which way
 * cars drive there. Lane 0 lies between x = 4 and 0, so the middles of four lanes are at 2, -2, -6
 * and -10. NearestOwnLane builds on IsOncomingLane, so both agree about each lane.
 */
#include "road/lanes.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace game {

namespace {

constexpr int LanesOfHalf = 2;

// The kinds with traffic on one half count as four lanes, which needs their enum values to be
// above Four.
int LaneCount(LineCount lines) {
  return static_cast<int>(std::min(lines, LineCount::Four));
}

/// Returns x of the middle of a lane, m. Lane 0 is the rightmost.
float MiddleOfLane(int lane) {
  return LaneWidth * (0.5f - static_cast<float>(lane));
}

}  // namespace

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

// The middle line is at x = -4 here, so the result is -6 or -2, the lane on either side of it.
std::optional<float> RampLane(LineCount lines) {
  if (lines == LineCount::FourAndTrafficRight) return MiddleOfLane(LanesOfHalf);
  if (lines == LineCount::FourAndTrafficLeft) return MiddleOfLane(LanesOfHalf - 1);
  return {};
}

bool IsOncomingLane(TrafficType traffic, LineCount lines, float x) {
  // For example, x = -6 gives 2.5, which is cut to lane 2. An x beside the road counts as the
  // outermost lane.
  int lane = std::clamp(static_cast<int>(1 - x / LaneWidth), 0, LaneCount(lines) - 1);
  bool isFarHalf = lane >= LanesOfHalf;
  // On these kinds of road, cars use only one half. The other half belongs to bikes alone.
  if (lines == LineCount::FourAndTrafficRight && isFarHalf) return false;
  if (lines == LineCount::FourAndTrafficLeft) {
    if (!isFarHalf) return false;
    // Lanes 2 and 3 now count as 0 and 1, so with two-way traffic only lane 3 is oncoming.
    lane -= LanesOfHalf;
    isFarHalf = false;
  }
  if (isFarHalf) return traffic != TrafficType::Backward;
  return traffic == TrafficType::Backward || (traffic == TrafficType::TwoSide && lane > 0);
}

float NearestOwnLane(TrafficType traffic, LineCount lines, float x) {
  // Any own lane is nearer than infinity. At equal distance, the lane further right wins.
  float nearest = INFINITY;
  for (int lane = 0; lane < LaneCount(lines); ++lane)
    if (const float middle = MiddleOfLane(lane);
        !IsOncomingLane(traffic, lines, middle) && std::abs(middle - x) < std::abs(nearest - x))
      nearest = middle;
  return nearest < INFINITY ? nearest : x;
}

}  // namespace game
