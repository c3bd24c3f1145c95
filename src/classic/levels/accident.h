// A level of the classic game: a copy of a level of the main game with some fields changed. The
// name comes from the rescue rides of the campaign, which start at an accident.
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

  int number = 0;    // place in the list of its mode; `ID` only counts levels of the same type
  int gems = 0;      // number of gems on a bonus level
  int gemPrice = 0;  // value of each gem; 0: the same as on other levels
  bool hasBoss = false;
  std::optional<game::MotoTypeId> bike;  // the bike for this level; if empty, the player chooses
  float density = 1;                     // factor on the number of cars
  // Rewards for the first win, in addition to the gems of the run.
  std::vector<WinReward> firstWinRewards;

  bool HasPolice() const { return PoliceCount > 0; }
};

}  // namespace classic
