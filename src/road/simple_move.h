// Moves an object beside the road, such as a boat. It starts when the camera comes near.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class SimpleMove : public engine::Component {
 public:
  // Set by the template that builds this object.
  float speed = 30;        // speed of the object, m/s
  float startsFrom = 500;  // the object starts when the camera is this close, m

 protected:
  void OnUpdate() override;

 private:
  bool _isMoving = false;
};

}  // namespace game
