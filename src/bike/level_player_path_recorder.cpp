#include "bike/level_player_path_recorder.h"

#include "bike/car_control.h"
#include "bike/moto_death.h"
#include "bike/steer_target_setter.h"

namespace game {

void LevelPlayerPathRecorder::Enable() {
  _last = transform.Position().z;
  _clamp = steerTarget->clamp;
  _isEnabled = true;
}

void LevelPlayerPathRecorder::KeepFirst(size_t count) {
  if (count < _path.size()) _path.resize(count);
  if (!_path.empty()) _last = _path.back().Position.z;
}

void LevelPlayerPathRecorder::OnUpdate() {
  constexpr float Spacing = 3;  // m
  if (!_isEnabled || motoDeath->IsDied()) return;
  engine::Vector3 position = transform.Position();
  if (position.z <= _last + Spacing) return;
  position.x = engine::Clamp(position.x, _clamp.x, _clamp.y);
  _path.push_back({position, control->wheelGrounded});
  _last = position.z;
}

}  // namespace game
