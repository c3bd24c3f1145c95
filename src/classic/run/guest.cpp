#include "classic/run/guest.h"

#include "classic/levels/played_level.h"
#include "data/level_description_service.h"
#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"

namespace classic {

int Guest::RivalCount() const {
  if (!_played.IsRace) return 0;
  return _played.GameType == GameType::RaceKnockout ? 3 : 1;
}

void Guest::Publish() {
  game::ScriptableAccident level = _played.CurrentJob;
  level.ID = game::GuestLevel;
  level.OpponentCount = RivalCount();
  _levels.SetGuest(level);
  _progress.Player().Moto.Rivals.clear();  // drawn for another level
}

}  // namespace classic
