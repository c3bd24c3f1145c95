// What makes a won level of the campaign perfect. There is one such list; every run begins it anew,
// and what happens on the road reaches it together with the missions.
#pragma once
#include <vector>

#include "classic/levels/accident.h"
#include "classic/missions/completion_condition.h"

namespace classic {

class WinConditions {
 public:
  WinConditions();

  std::vector<ComplitionCondition>& Conditions() { return _conditions; }
  /// Where nothing can hit the bike it is no feat.
  static bool IsOffered(LevelType type) { return type != LevelType::Bonus; }
  void ResetConditions();

 private:
  std::vector<ComplitionCondition> _conditions;
};

}  // namespace classic
