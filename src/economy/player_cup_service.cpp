/*
 * Changes the player's cups, never below zero, and remembers the count from before the change.
 */
#include "economy/player_cup_service.h"

#include <algorithm>

#include "core/persistence/i_persistence_progress_service.h"
#include "core/persistence/player_data.h"

namespace economy {

void PlayerCupService::Change(int step) {
  int& cups = _progress.Player().Profile.Cup;
  _oldValue = cups;
  // With 5 cups, a step of -8 leaves 0.
  cups = std::max(0, cups + step);
}

}  // namespace economy
