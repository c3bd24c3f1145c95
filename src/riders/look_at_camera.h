// Turns its object toward the camera in every frame.
#pragma once
#include "engine/scene/scene.h"

namespace engine {
class Camera;
}

namespace game {

class LookAtCamera : public engine::Component {
 protected:
  void OnEnabled() override;
  void OnLateUpdate() override;

 private:
  engine::Ref<engine::Camera> _camera;
};

}  // namespace game
