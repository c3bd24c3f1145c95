// He has won: for a moment he is seen from ahead, near and low, with the crowd and the paper rain
// behind him.
#pragma once
#include "camera/camera_view.h"
#include "engine/scene/scene.h"

namespace engine {
class RigidBody;
}

namespace game {

class VictoryCamera : public engine::Component,
                      public ICameraViewCalculator,
                      public IFixedUpdateCalculator {
 public:
  // --- set by the template; m and degrees
  engine::Vector3 offset{-1.7f, 0.7f, 4.6f};
  float lookHeight = 1.35f;
  float fieldOfView = 55;

  void Follow(engine::Ref<engine::SceneObject> bike) override;
  void FixedCalculate() override;

 private:
  engine::Ref<engine::RigidBody> _bike;
  bool _isNew = false;
};

}  // namespace game
