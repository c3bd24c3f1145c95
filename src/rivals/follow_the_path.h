// Makes a rival follow a recorded path instead of choosing lanes. The rival still avoids cars.
#pragma once
#include "data/mission_static_data.h"
#include "rivals/rival_mind.h"

namespace game {

class SteerTargetSetter;

class FollowThePath : public engine::Component {
 public:
  // --- set by the code that adds it
  engine::Ref<RivalMind> mind;
  engine::Ref<SteerTargetSetter> steerTarget;
  std::vector<Point> path;  // the points in the order in which they were recorded

 protected:
  void OnUpdate() override;
};

/// Returns the path with fewer points. The new path stays within 25 cm of the old one.
std::vector<Point> Thinned(const std::vector<Point>& path);

}  // namespace game
