// What a run brings with it. A part is a row here; it begins in this order.
#include "classic/gates/gate.h"
#include "classic/levels/played_level.h"
#include "classic/missions/mission_events.h"
#include "classic/missions/road_cones.h"
#include "classic/scenery/billboards.h"
#include "classic/scenes/missions.h"
#include "classic/results/run_results.h"
#include "classic/scenery/moonlight.h"
#include "classic/scenes/run_hud.h"
#include "classic/scenes/scenes.h"
#include "engine/scene/scene.h"

namespace classic {

void DrawRun(engine::SceneObject& run) {
  run.Add<Gate>();
  run.Add<MissionEvents>();
  run.Add<RoadCones>();
  run.Add<Billboards>();
  DrawMissionToast(run.Child("MissionToast"));
  run.Add<Moonlight>();
  DrawRunHud(run);
  run.Add<RunResults>();
}

}  // namespace classic
