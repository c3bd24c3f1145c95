#include "bike/follow_the_path.h"

#include "bike/steer_target_setter.h"

namespace game {

void FollowThePath::Initialize(engine::Ref<CarControl> control,
                               engine::Ref<SteerTargetSetter> target, std::vector<Point> path) {
  control->manualHandling = true;
  _target = target;
  _path = std::move(path);
}

/// Toward the next point ahead; where the line ends he goes straight on.
void FollowThePath::OnUpdate() {
  const auto next = std::ranges::upper_bound(_path, transform.Position().z, {},
                                             [](const Point& point) { return point.Position.z; });
  const Point& point = next == _path.end() ? _path.back() : *next;
  _target->Set(engine::Clamp(point.Position.x, _target->clamp.x, _target->clamp.y));
}

}  // namespace game
