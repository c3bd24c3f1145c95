// The springs of a bike, as good as its upgrades make them, and the small bumps of the road that
// they swallow.
#pragma once
#include <array>

#include "engine/scene/scene.h"

namespace game {

class CarControl;

class Suspension : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  float leastTravel = 0.15f;       // m; less lifts the wheels at 100 m/s
  float microBumps = 0.033f;       // m
  float bumpsAlongTheRoad = 0.5f;  // rad for each metre

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;

 private:
  float Bump(float z) const;

  std::array<float, 4> _travel{};  // m, on a smooth road
};

}  // namespace game
