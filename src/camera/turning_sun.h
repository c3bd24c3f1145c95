// Turns the sky with the camera in the lobby, at the start, during a fall and after a win. So the
// sun is always behind the rider, as in the race. The sun is also larger in these views. This
// component is on the camera's object.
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

  /// Size of the sun as a share of its usual size. 0 hides the disc but keeps the light.
  float size = 1;

 protected:
  void OnStart() override;
  void OnLateUpdate() override;

 private:
  /// The values of the atmosphere that TurningSun changes.
  struct Sun {
    float side = 0;    // degrees to the right of the road
    float radius = 0;  // degrees
    float strength = 0, riderLight = 0;
    engine::Color rim;
    bool operator==(const Sun&) const = default;
  };

  engine::Graphics* _graphics = nullptr;  // not set without a screen
  Sun _own;                               // values of the level, before this class changes them
  Sun _shown;
  bool _isChanged = false;
};

}  // namespace game
