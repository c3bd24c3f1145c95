#include "bike/level_player_path_recorder.h"

#include "bike/car_control.h"
#include "bike/moto_death.h"
#include "bike/steer_target_setter.h"
#include "road/world_loop.h"

namespace game {

void LevelPlayerPathRecorder::Constructor(WorldLoop& loop) {
  loop.Moved.Add(this, &LevelPlayerPathRecorder::MoveBack);
}

/// Moves the recorded path back by one lap, like everything on the road, when a new lap begins (see
/// WorldLoop). Drops points that would lie before the start of the road.
void LevelPlayerPathRecorder::MoveBack(float lapLength) {
  _lastZ -= lapLength;
  std::erase_if(_path, [&](const Point& point) { return point.Position.z < lapLength; });
  for (Point& point : _path) point.Position.z -= lapLength;
}

void LevelPlayerPathRecorder::Enable() {
  _lastZ = transform.Position().z;
  _clamp = steerTarget->clamp;
  _isEnabled = true;
}

void LevelPlayerPathRecorder::KeepFirst(size_t count) {
  if (count < _path.size()) _path.resize(count);
  if (!_path.empty()) _lastZ = _path.back().Position.z;
}

void LevelPlayerPathRecorder::OnUpdate() {
  constexpr float Spacing = 3;  // distance between two points of the path, m
  if (!_isEnabled || death->IsDied()) return;
  engine::Vector3 position = transform.Position();
  if (position.z <= _lastZ + Spacing) return;
  position.x = engine::Clamp(position.x, _clamp.x, _clamp.y);
  _path.push_back({position, control->wheelGrounded});
  _lastZ = position.z;
}

}  // namespace game
