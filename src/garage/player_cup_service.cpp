#include "garage/player_cup_service.h"

#include <algorithm>

#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void PlayerCupService::Change(int step) {
  int& cups = _progress.Player().Profile.Cup;
  _oldValue = cups;
  cups = std::max(0, cups + step);
}

}  // namespace game
