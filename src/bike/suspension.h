// The springs of a bike, adjusted to its upgrades. Also adds small bumps to the road.
#pragma once
#include <array>

#include "engine/scene/scene.h"

namespace game {

class CarControl;

class Suspension : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  float leastTravel = 0.15f;       // m; with a shorter spring, the wheels lift off at 100 m/s
  float microBumps = 0.033f;       // height of the bumps, m
  float bumpsAlongTheRoad = 0.5f;  // rad per metre

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;

 private:
  float Bump(float z) const;

  std::array<float, 4> _travel{};  // m, on a smooth road
};

}  // namespace game
