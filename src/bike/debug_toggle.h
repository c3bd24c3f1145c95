// What testers see of a bike with --debug: why it rides where it rides, how fast, and how its wheels
// stand.
#pragma once
#include "bike/max_speed.h"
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
  Label speeds;               // of the last five seconds, and the most that it has held as long
  Label wheels;               // how far each spring is out, m
  Label safeRight, safeLeft;  // on the road, as far ahead as he minds cars there

 protected:
  void OnPhysicsStep() override;
  void OnLateUpdate() override;

 private:
  MaxSpeed _speeds{50};
  int _sinceSample = 0;  // steps
  float _fastest = 0;    // m/s
};

}  // namespace game
