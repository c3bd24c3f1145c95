// Builds the window with missions and their rewards. See missions/mission_window.h.
#pragma once
#include "ui/kit/kit.h"

namespace templates {

void MissionWindow(engine::SceneObject& object);

/// The parts that every row of a mission has: a bright edge for a completed mission, a button that
/// collects the reward, and an animation for a new mission.
struct MissionParts {
  engine::Slab& edge;
  game::LabelButton& collect;
  engine::Animator& motion;
};
MissionParts AddMissionParts(engine::Slab& row, const engine::Box& box, const engine::Box& button,
                             engine::Sprite reward);

}  // namespace templates
