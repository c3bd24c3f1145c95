// A level of the classic game: a copy of a level of the main game with some fields changed. The
// class is named after the campaign's rescue rides, which start at an accident.
#pragma once
#include <optional>
#include <vector>

#include "classic/rules/win_reward.h"
#include "data/level_static_data.h"

namespace classic {

using game::LevelType;
using game::Map;

struct Accident : game::ScriptableAccident {
  Accident();
  explicit Accident(const game::ScriptableAccident& like);
  Accident(const Accident& other);
  Accident(Accident&& other) noexcept;
  Accident& operator=(const Accident& other);
  Accident& operator=(Accident&& other) noexcept;
  ~Accident();

  // Position in the mode's list of levels, from 0. Tell levels apart by this number, not by `ID`:
  // several levels can share an `ID`.
  int number = 0;
  int gems = 0;      // number of gems on a bonus level
  int gemPrice = 0;  // value of each gem, or 0 for the usual value
  bool hasBoss = false;
  // The bike that the level lends to the player. If empty, the player rides their own bike.
  std::optional<game::MotoTypeId> bike;
  float density = 1;  // the number of cars is multiplied by this
  // Rewards for the first win, in addition to the gems of the run.
  std::vector<WinReward> firstWinRewards;

  bool HasPolice() const { return PoliceCount > 0; }
};

}  // namespace classic
