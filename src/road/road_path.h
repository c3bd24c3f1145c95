// A path through the world: a part of a level's road, or a lane of its traffic.
#pragma once
#include <memory>

#include "engine/path/bezier_path.h"
#include "engine/scene/scene.h"

namespace game {

class RoadLayout;

class RoadPath : public engine::Component {
 public:
  // The path in world coordinates. Set by the template that builds this object.
  engine::BezierPath path;
  /// The layout of this road. Not set for a traffic lane.
  std::shared_ptr<const RoadLayout> layout;
};

/// The paths of a level's road, one after the other along +z.
using RoadChain = std::vector<engine::Ref<RoadPath>>;

}  // namespace game
