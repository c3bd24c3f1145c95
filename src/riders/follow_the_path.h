// A rival who knows the level: where the rules of lanes would decide, he rides a line that somebody
// has recorded there. Cars that he finds in his way he goes round.
#pragma once
#include "data/mission_static_data.h"
#include "riders/rival_mind.h"

namespace game {

class FollowThePath : public engine::Component {
 public:
  /// The line's points, in the order in which they were ridden.
  void Initialize(engine::Ref<RivalMind> mind, std::vector<Point> path);

 protected:
  void OnUpdate() override;

 private:
  engine::Ref<RivalMind> _mind;
  std::vector<Point> _path;
};

/// The same line with as few points as tell where it leads, to a hand's breadth.
std::vector<Point> Thinned(const std::vector<Point>& path);

}  // namespace game
