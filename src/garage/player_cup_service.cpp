/*
 * Changes the player's cup count after each race with trophies; any result but a win counts as a
 * loss.
 */
#include "garage/player_cup_service.h"

#include <algorithm>

#include "race/race.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void PlayerCupService::Initialize() {
  _race.Ended.Add(this, &PlayerCupService::RaceEnded);
}

void PlayerCupService::RaceEnded() {
  if (!_race.HasTrophies()) return;
  _race.result == RaceResult::Won ? RegisterWin() : RegisterLose();
}

void PlayerCupService::Change(int step) {
  int& cups = _progress.Player().Profile.Cup;
  _oldValue = cups;
  // With 3 cups, a loss gives max(0, 3 - 5) = 0.
  cups = std::max(0, cups + step);
}

}  // namespace game
