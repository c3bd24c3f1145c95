// Puts the sun where the present view wants it, by turning the camera's own copy of the sky. The
// level's sky never changes. Part of the camera's object.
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

  /// Factor of the sun's size. 0 hides the sun, but keeps its light.
  float size = 1;

 protected:
  void OnStart() override;

 private:
  void Turn();

  engine::Graphics* _graphics = nullptr;  // not set if there is no screen
  // Where the sun is: degrees to the right of the middle of the screen. And half its width,
  // degrees.
  float _side = 0, _radius = 0;
};

}  // namespace game
