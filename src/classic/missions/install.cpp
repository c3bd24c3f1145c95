#include "classic/missions/install.h"

#include "classic/missions/conditions_progress.h"
#include "classic/missions/mission_manager.h"
#include "classic/missions/star_track.h"
#include "classic/missions/win_conditions.h"
#include "engine/container/container.h"

namespace classic {

void InstallMissions(engine::Container& services) {
  services.Add<MissionManager>();
  services.Add<WinConditions>();
  services.Add<ConditionsProgress>().Eager();  // created at once, to notice purchases in the menu
  services.Add<MissionBigReward>();
}

}  // namespace classic
