// Builds the window with the missions and their rewards. See missions/mission_window.h.
#pragma once
#include "ui/kit/kit.h"

namespace templates {

void MissionWindow(engine::SceneObject& object);

/// What each row of a mission has: an edge that is bright when the mission is completed, a button
/// for the reward, and an animation for a new mission.
struct MissionParts {
  engine::Slab& edge;
  game::LabelButton& collect;
  engine::Animator& motion;
};
MissionParts AddMissionParts(engine::Slab& row, const engine::Box& box, const engine::Box& button,
                             engine::Sprite reward);

}  // namespace templates
