// What there is to do for a reward: see missions/mission_window.h.
#pragma once
#include "ui/kit/kit.h"

namespace templates {

void MissionWindow(engine::SceneObject& object);

/// What the row of a mission has in any list: an edge of accent once it is done, a button that
/// brings its reward, and a way to come in when it is new.
struct MissionParts {
  engine::Slab& edge;
  game::LabelButton& collect;
  engine::Animator& motion;
};
MissionParts AddMissionParts(engine::Slab& row, const engine::Box& box, const engine::Box& button,
                             engine::Sprite reward);

}  // namespace templates
