// At the start the camera looks back at the riders, away from where the sun sets. So while the duel
// runs the sun stands behind them; as the camera swings round to the race, the sky turns with it.
// Beside the camera.
#pragma once
#include "presentation/camera_follower.h"

namespace engine {
class Graphics;
}

namespace presentation {

class StartingSun : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CameraFollower> follower;

 protected:
  void OnStart() override;
  void OnLateUpdate() override;

 private:
  engine::Graphics* _graphics = nullptr;  // none where nobody draws
  float _side = 0;                        // degrees to the right of the road, as the level has it
  bool _isTurned = false;
};

}  // namespace presentation
