/*
 * Registers the services of the road in the container, so that components can get them by type.
 * BoosterLane, for example, gets LevelRoadService this way when it starts, to lay its arrows.
 */
#include "engine/container/container.h"
#include "road/level_player_path_service.h"
#include "road/level_road_service.h"
#include "road/race_pickables.h"
#include "road/red_wall_service.h"
#include "road/rhd_flipper.h"
#include "road/road_hazards.h"
#include "road/train.h"
#include "road/world_loop.h"

namespace game {

void InstallRoad(engine::Container& services) {
  services.Add<LevelPlayerPathService>();
  services.Add<LevelRoadService>();
  services.Add<RedWallService>();
  services.Add<RacePickables>();
  services.Add<RHDFlipper>();
  services.Add<RoadHazards>();
  services.Add<TrainService>();
  services.Add<WorldLoop>();
}

}  // namespace game
