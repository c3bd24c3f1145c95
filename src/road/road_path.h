// One stretch of a level's road, or a lane of its traffic, as a way through the world.
#pragma once
#include <memory>

#include "engine/path/bezier_path.h"
#include "engine/scene/scene.h"

namespace game {

class RoadLayout;

class RoadPath : public engine::Component {
 public:
  // Set by the template; in world coordinates.
  engine::BezierPath path;
  /// What it leads over, if it is a written road.
  std::shared_ptr<const RoadLayout> layout;
};

/// The paths of a level's road, laid end to end along +z.
using RoadChain = std::vector<engine::Ref<RoadPath>>;

}  // namespace game
