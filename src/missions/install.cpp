/*
 * Registers the mission services with the container.
 */
#include "engine/container/container.h"
#include "missions/mission_service.h"
#include "missions/reward_track.h"

namespace game {

void InstallMissions(engine::Container& services) {
  services.Add<MissionService>();
  // Created at once, because its constructor subscribes to the race's events.
  services.Add<MissionTrackerService>().Eager();
  services.Add<CollectedMissionService>();
}

}  // namespace game
