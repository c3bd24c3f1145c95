// What a run brings with it. A part is a row here; it begins in this order.
#include "classic/gates/gate.h"
#include "classic/levels/played_level.h"
#include "classic/results/way_back.h"
#include "classic/scenes/scenes.h"
#include "engine/scene/scene.h"

namespace classic {

void DrawRun(engine::SceneObject& run) {
  run.Add<Gate>();
  run.Add<WayBack>();
}

}  // namespace classic
