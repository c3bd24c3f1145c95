// A rival who knows the level: where the rules of lanes would decide, he rides a line that somebody
// has recorded there. Cars that he finds in his way he goes round.
#pragma once
#include "data/mission_static_data.h"
#include "rivals/rival_mind.h"

namespace game {

class SteerTargetSetter;

class FollowThePath : public engine::Component {
 public:
  // --- set by whoever adds it
  engine::Ref<RivalMind> mind;
  engine::Ref<SteerTargetSetter> steerTarget;
  std::vector<Point> path;  // in the order in which its points were ridden

 protected:
  void OnUpdate() override;
};

/// The same line with as few points as tell where it leads, to a hand's breadth.
std::vector<Point> Thinned(const std::vector<Point>& path);

}  // namespace game
