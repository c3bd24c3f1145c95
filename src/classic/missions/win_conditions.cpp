#include "classic/missions/win_conditions.h"

#include <algorithm>

namespace classic {

/// All levels have the same condition: the player must finish with full health.
WinConditions::WinConditions() {
  ComplitionCondition whole;
  whole.Kind = MissionEventKind::FullHp;
  whole.Target = 1;
  _conditions.push_back(whole);
}

void WinConditions::ResetConditions() {
  for (ComplitionCondition& condition : _conditions) condition.Reset();
}

}  // namespace classic
