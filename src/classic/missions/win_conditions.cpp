#include "classic/missions/win_conditions.h"

#include <algorithm>

namespace classic {

/// Sets the condition for a perfect win: the player must finish with full health. It is the same on
/// all levels.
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
