// The conditions that make a won level of the campaign perfect. There is one list, which every run
// resets. It counts events together with the missions.
#pragma once
#include <vector>

#include "classic/levels/accident.h"
#include "classic/missions/completion_condition.h"

namespace classic {

class WinConditions {
 public:
  WinConditions();

  std::vector<ComplitionCondition>& Conditions() { return _conditions; }
  /// True unless it is a bonus level, where nothing can hit the bike.
  static bool IsOffered(LevelType type) { return type != LevelType::Bonus; }
  void ResetConditions();

 private:
  std::vector<ComplitionCondition> _conditions;
};

}  // namespace classic
