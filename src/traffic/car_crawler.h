// Lets a tester drive a traffic car, to try its wheels and springs. It uses the same keys as the
// bike: throttle, brake (drives backward), left and right. Without a key the car stops.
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
  // Torque on each wheel, N·m. Strong enough to make the tyres slip.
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
  engine::Vector3 _centerOfMass{0, 0, 0};  // the car's usual centre of mass, restored at the end
};

}  // namespace game
