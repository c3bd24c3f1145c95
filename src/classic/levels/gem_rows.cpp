#include "classic/levels/gem_rows.h"

#include <algorithm>

#include "road/lanes.h"

namespace classic {

std::vector<engine::Vector2> GemRows(const Accident& level) {
  constexpr int InRow = 10;
  constexpr float Start = 250, End = 100;  // m without gems at the road's start and end
  constexpr float RightLane = game::LaneWidth / 2;
  const int gems = level.gems, lanes = std::min(static_cast<int>(level.LineCount), 4);
  std::vector<engine::Vector2> places;
  // Counts three extra places for each row, so that the player has time to change lane between
  // rows.
  const int rows = (gems + InRow - 1) / InRow;
  const float step =
      (level.LevelLength - Start - End) / static_cast<float>(std::max(1, gems + 3 * rows));
  for (int i = 0; i < gems; ++i) {
    const int row = i / InRow;
    // Rows move across the lanes and back, such as 0 1 2 3 2 1 0.
    const int turn = std::max(1, 2 * (lanes - 1));
    const int lane = lanes - 1 - std::abs(row % turn - (lanes - 1));
    places.push_back({RightLane - game::LaneWidth * static_cast<float>(lane),
                      Start + step * static_cast<float>(i + 3 * row)});
  }
  return places;
}

}  // namespace classic
