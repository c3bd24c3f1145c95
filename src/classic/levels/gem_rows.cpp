#include "classic/levels/gem_rows.h"

#include <algorithm>

#include "road/lanes.h"

namespace classic {

std::vector<engine::Vector2> GemRows(const Accident& level) {
  constexpr int InRow = 10;
  constexpr float FreeStart = 250;  // length without gems at the start of the road, m
  constexpr float FreeEnd = 100;    // length without gems at the end of the road, m
  constexpr float RightLane = game::LaneWidth / 2;
  const int gems = level.gems, lanes = std::min(static_cast<int>(level.LineCount), 4);
  std::vector<engine::Vector2> places;
  // After each row, leaves room for three more gems, so that the player has time to change lane.
  const int rows = (gems + InRow - 1) / InRow;
  const float step =
      (level.LevelLength - FreeStart - FreeEnd) / static_cast<float>(std::max(1, gems + 3 * rows));
  for (int i = 0; i < gems; ++i) {
    const int row = i / InRow;
    // Puts each row on the next lane, to one side of the road and back: 0 1 2 3 2 1 0.
    const int turn = std::max(1, 2 * (lanes - 1));
    const int lane = lanes - 1 - std::abs(row % turn - (lanes - 1));
    places.push_back({RightLane - game::LaneWidth * static_cast<float>(lane),
                      FreeStart + step * static_cast<float>(i + 3 * row)});
  }
  return places;
}

}  // namespace classic
