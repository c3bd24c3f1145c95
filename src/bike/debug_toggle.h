// What testers see of a bike with --debug: why it rides where it rides, and how its wheels stand.
#pragma once
#include "engine/physics/physics.h"
#include "engine/render/world_text.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;

class DebugToggle : public engine::Component {
 public:
  using Label = engine::Ref<engine::WorldText>;

  // --- set by the template
  engine::Ref<CarControl> control;
  Label rule;                 // the rule of lanes that counts, and how hasty it is
  Label wheels;               // how far each spring is out, m
  Label safeRight, safeLeft;  // on the road, as far ahead as he minds cars there

 protected:
  void OnLateUpdate() override;
};

}  // namespace game
