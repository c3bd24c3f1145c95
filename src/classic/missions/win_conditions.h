// The conditions for winning a campaign level perfectly. All levels share one list, which is reset
// at the start of each run. These conditions count the same events as missions.
#pragma once
#include <vector>

#include "classic/levels/accident.h"
#include "classic/missions/completion_condition.h"

namespace classic {

class WinConditions {
 public:
  WinConditions();

  std::vector<ComplitionCondition>& Conditions() { return _conditions; }
  /// True if the result window lists these conditions. Bonus levels leave them out: nothing can hit
  /// the bike there, so the player always finishes with full health.
  static bool IsOffered(LevelType type) { return type != LevelType::Bonus; }
  void ResetConditions();

 private:
  std::vector<ComplitionCondition> _conditions;
};

}  // namespace classic
