// Turns, moves and scales an object a little at random, so that objects of one kind do not look
// alike.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class TransformRandomizer : public engine::Component {
 public:
  // --- set by the template
  engine::Vector3 position{0, 0, 0};  // moves the object by at most this much along each axis, m
  engine::Vector3 angle{0, 0, 0};     // turns the object by at most this much, degrees
  float size = 0;                     // with 0.1, the object gets at most 10% larger or smaller

 protected:
  void OnStart() override;
};

}  // namespace game
