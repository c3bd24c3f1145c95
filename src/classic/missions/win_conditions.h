// What makes a won level of the campaign perfect. There is one such list; every run begins it anew,
// and what happens on the road reaches it together with the missions.
#pragma once
#include <vector>

#include "classic/missions/completion_condition.h"

namespace classic {

class WinConditions {
 public:
  WinConditions();

  std::vector<ComplitionCondition>& Conditions() { return _conditions; }
  bool IsCompleted() const;
  void ResetConditions();

 private:
  std::vector<ComplitionCondition> _conditions;
};

}  // namespace classic
