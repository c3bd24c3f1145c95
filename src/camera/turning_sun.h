// Keeps the sun behind the rider in the lobby, at the start, during a fall and after a win. To do
// that, it turns the sky with the camera. It also makes the sun larger there. Part of the camera's
// object.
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

  /// Factor of the sun's size. 0 hides the sun, but keeps its light.
  float size = 1;

 protected:
  void OnStart() override;

 private:
  /// Turns the sky so that the sun is behind the rider. Called before each picture, after the
  /// camera has taken its final place.
  void Turn();
  void LightFall();

  /// What TurningSun changes in the sky.
  struct Sun {
    float side = 0;                 // angle from the direction of the road, degrees to the right
    float height = 0;               // degrees above the horizon
    float radius = 0;               // half the width of the sun, degrees
    engine::Vector3 disc{0, 0, 0};  // brightness of the sun, see Atmosphere::SunDisc
    float strength = 0, riderLight = 0;
    bool operator==(const Sun&) const = default;
  };

  engine::Graphics* _graphics = nullptr;  // not set if there is no screen
  Sun _own;                               // values of the level, before TurningSun changes them
  Sun _shown;
  float _besideMiddle = 0;  // angle from the middle of the screen to the sun, degrees to the right
  std::optional<float> _radiusOfView;  // see ICameraViewCalculator::SunRadius
  bool _isChanged = false;
};

}  // namespace game
