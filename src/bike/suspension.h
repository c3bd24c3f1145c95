// The springs of a bike. They depend on its upgrades. They also move over small bumps that the
// road's model does not have.
#pragma once
#include <array>

#include "engine/scene/scene.h"

namespace game {

class CarControl;

class Suspension : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  // Each spring can move at least this far, m. With less, the wheels would lift off the road at
  // 100 m/s.
  float leastTravel = 0.15f;
  float microBumps = 0.033f;       // height of the road's small bumps, m
  float bumpsAlongTheRoad = 0.5f;  // with a larger value, the bumps are closer together

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;

 private:
  float Bump(float z) const;

  std::array<float, 4> _travel{};  // length of each spring on a smooth road, m
};

}  // namespace game
