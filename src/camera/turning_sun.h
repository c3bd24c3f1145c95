// Races lead toward the sun, but the start and a crash are seen from other sides. There the sky
// turns with the camera, so that the sun always stands behind whoever is shown; when the camera has
// swung round to the race, all is in its place again. Seen from aside the sun is larger: it has to
// burn between two riders. Beside the camera.
#pragma once
#include "camera/camera_follower.h"

namespace engine {
class Graphics;
}

namespace game {

class TurningSun : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CameraFollower> follower;

  /// A share of its size; 0: only its light is seen.
  float size = 1;

 protected:
  void OnStart() override;
  void OnLateUpdate() override;

 private:
  engine::Graphics* _graphics = nullptr;  // none where nobody draws
  float _side = 0;                        // degrees to the right of the road, as the level has it
  float _radius = 0;                      // degrees, as the level has it
  bool _isChanged = false;
};

}  // namespace game
