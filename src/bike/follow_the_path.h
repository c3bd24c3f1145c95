// A rival who knows the level: he rides a line that somebody has recorded there, in place of the
// rules of lanes. Cars he finds in his way are his problem.
#pragma once
#include "data/mission_static_data.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class SteerTargetSetter;

class FollowThePath : public engine::Component {
 public:
  /// The line's points, in the order in which they were ridden.
  void Initialize(engine::Ref<CarControl> control, engine::Ref<SteerTargetSetter> target,
                  std::vector<Point> path);

 protected:
  void OnUpdate() override;

 private:
  engine::Ref<SteerTargetSetter> _target;
  std::vector<Point> _path;
};

}  // namespace game
