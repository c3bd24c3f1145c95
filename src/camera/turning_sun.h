// Races lead toward the sun, but the start and a crash are seen from other sides. There the sky
// turns with the camera, so that the sun always stands behind whoever is shown; when the camera has
// swung round to the race, all is in its place again. Seen from aside the sun is larger: it has to
// burn between two riders. The winner comes out of its light. Beside the camera.
#pragma once
#include "camera/camera_follower.h"
#include "engine/math.h"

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
  /// What this changes of the air.
  struct Sun {
    float side = 0;    // degrees to the right of the road
    float radius = 0;  // degrees
    float strength = 0, riderLight = 0;
    engine::Color rim;
    bool operator==(const Sun&) const = default;
  };

  engine::Graphics* _graphics = nullptr;  // none where nobody draws
  Sun _own;                               // as the level has it
  Sun _shown;
  bool _isChanged = false;
};

}  // namespace game
