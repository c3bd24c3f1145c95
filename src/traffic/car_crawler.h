// A car of the traffic that a tester drives himself, to feel its wheels and springs. It obeys the
// same keys as the bike behind it: throttle, brake (backward), left and right; with none it stops.
#pragma once
#include "engine/scene/scene.h"

namespace engine {
class Input;
}
namespace game {

class CarEnemy;
class RHDFlipper;

class CarCrawler : public engine::Component {
 public:
  // N·m on each wheel; the tyres hold less
  float enginePower = 50000, brakePower = 50000;
  float steeringAngle = 33;  // degrees

  void Constructor(engine::Input& input, RHDFlipper& mirror) {
    _input = &input;
    _mirror = &mirror;
  }

 protected:
  void OnEnabled() override;
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  engine::Input* _input = nullptr;
  RHDFlipper* _mirror = nullptr;
  engine::Ref<CarEnemy> _car;
  engine::Vector3 _centerOfMass{0, 0, 0};  // its own
};

}  // namespace game
