// One level of the classic game, as it is ridden now: a live level with some fields changed. The
// campaign's theme names it: a rescue ride to an accident.
#pragma once
#include <optional>
#include <vector>

#include "classic/rules/win_reward.h"
#include "data/level_static_data.h"

namespace classic {

using game::LevelType;
using game::Map;

struct Accident : game::ScriptableAccident {
  Accident() { PoliceCount = 0; }
  explicit Accident(const game::ScriptableAccident& like) : ScriptableAccident(like) {}

  int number = 0;    // in its mode's list; `ID` counts within its type
  int gems = 0;      // of a bonus level, in rows of their own
  int gemPrice = 0;  // of each of them; 0: as everywhere
  bool hasBoss = false;
  std::optional<game::MotoTypeId> bike;    // that it is ridden on; none: the player's choice
  float density = 1;                       // of its traffic
  std::vector<WinReward> firstWinRewards;  // besides the run's own money

  bool HasPolice() const { return PoliceCount > 0; }
};

}  // namespace classic
