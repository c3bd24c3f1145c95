// A level of the classic game: a level of the live game with some fields changed. It is called an
// accident because the campaign's rescue rides lead to one.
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

  int number = 0;    // place in the list of its mode; `ID` counts within its type
  int gems = 0;      // on a bonus level, in rows of their own
  int gemPrice = 0;  // value of each gem; 0: the usual one
  bool hasBoss = false;
  std::optional<game::MotoTypeId> bike;    // the bike for this level; none: the player chooses
  float density = 1;                       // factor on the traffic
  std::vector<WinReward> firstWinRewards;  // on top of the run's own money

  bool HasPolice() const { return PoliceCount > 0; }
};

}  // namespace classic
