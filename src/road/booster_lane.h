// Arrows of light on a lane, one lit after the other, so that one wants to follow them. Whoever
// rides over them is drawn along: SpeedBooster (bike/) does that, with the speed the road says.
#pragma once
#include <memory>
#include <vector>

#include "engine/render/material.h"
#include "engine/scene/scene.h"
#include "road/road_plan.h"

namespace game {

class BoosterLane : public engine::Component {
 public:
  static constexpr int Arrows = 10;
  static constexpr float Apart = 7;  // m from one to the next
  static constexpr auto Light = engine::Color::Hex(0x2AA8FF);

  BoosterPlan plan;  // set by the road
  // Set by the template. The arrows take turns with them.
  std::vector<std::shared_ptr<engine::Material>> lights;

 protected:
  void OnUpdate() override;
};

}  // namespace game
