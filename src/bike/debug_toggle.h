// With --debug, writes a bike's values beside the bike and on the road: why it chose its lane, its
// speed, its springs and its safe distances.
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
  Label rule;    // the rule that chose the lane, and how fast the bike moves there
  Label speeds;  // average speed of the last 5 s, and the highest speed that was held for 5 s
  Label wheels;  // length of each wheel's spring, m
  Label safeRight, safeLeft;  // marks on the road: the safe distance in each lane

 protected:
  void OnPhysicsStep() override;
  void OnLateUpdate() override;

 private:
  MaxSpeed _speeds{50};
  int _sinceSample = 0;  // physics steps since the speed was last measured
  float _fastest = 0;    // highest speed that the bike has held for some seconds, m/s
};

}  // namespace game
