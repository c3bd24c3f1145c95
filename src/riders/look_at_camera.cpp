/*
 * Chooses a camera without an image when enabled, and turns toward it in the late update.
 */
#include "riders/look_at_camera.h"

#include "engine/render/camera.h"

namespace game {

void LookAtCamera::OnEnabled() {
  // If several cameras qualify, the last one found is kept.
  for (const auto& camera : world.FindAll<engine::Camera>())
    if (!camera->image) _camera = camera;
}

void LookAtCamera::OnLateUpdate() {
  if (_camera) transform.LookAt(_camera->transform.Position());
}

}  // namespace game
