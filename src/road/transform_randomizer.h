// Turns, moves and scales an object a little at random, so that objects of one kind do not look
// alike.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class TransformRandomizer : public engine::Component {
 public:
  // Set by the template: the largest change, in either direction.
  engine::Vector3 position{0, 0, 0};  // m
  engine::Vector3 angle{0, 0, 0};     // degrees
  float size = 0;                     // largest change, as a share of the size

 protected:
  void OnStart() override;
};

}  // namespace game
