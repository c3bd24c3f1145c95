#include "hud/racer_info.h"

#include "engine/render/camera.h"

namespace game {

using engine::Clamp, engine::Clamp01;

void RacerInfoUI::OnStart() {
  if (const auto camera = world.Find<engine::Camera>()) _camera = camera->object;
}

void RacerInfoUI::OnLateUpdate() {
  if (!_camera) return;
  constexpr float ReadableTo = 20;  // m: farther away it grows
  const float distance = std::abs(transform.Position().z - _camera->transform.Position().z);
  transform.SetLocalScale(engine::One * Clamp(distance / ReadableTo, 1, 10));
  const auto& [far, gone] = std::pair(farDistanceToHide.x, farDistanceToHide.y);
  // From the front one sees him before the start, where the dial is.
  if (_camera->transform.Forward().z < 0) {
    name->opacity = 0;
    return;
  }
  const auto& [near, hidden] = std::pair(nearDistanceToHide.x, nearDistanceToHide.y);
  name->opacity = distance <= hidden ? 0
                  : distance < near  ? Clamp01(distance / near)
                                     : Clamp01(1 - (distance - far) / (gone - far));
}

}  // namespace game
