// Glowing arrows on a lane that light up one after the other. They speed up every bike that rides
// over them: see SpeedBooster in bike/.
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
  static constexpr float Apart = 7;  // distance from one arrow to the next, m
  static constexpr auto Light = engine::Color::Hex(0x2AA8FF);

  BoosterPlan plan;  // position of the lane, and the speed that bikes get
  // Set by the template: the materials of the arrows. They light up in this order.
  std::vector<std::shared_ptr<engine::Material>> lights;
  std::vector<engine::Ref<engine::SceneObject>> arrows;

 protected:
  /// Lays the arrows on the road, which may rise or fall.
  void OnStart() override;
  void OnUpdate() override;
};

}  // namespace game
