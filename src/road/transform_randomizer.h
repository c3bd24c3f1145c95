// Things of one kind that each stand a little differently: turned, leaning, larger or smaller.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class TransformRandomizer : public engine::Component {
 public:
  // Set by the template: the most by which each may differ, to either side.
  engine::Vector3 position{0, 0, 0};  // m
  engine::Vector3 angle{0, 0, 0};     // degrees
  float size = 0;                     // share of its size

 protected:
  void OnStart() override;
};

}  // namespace game
