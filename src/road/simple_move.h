// Something far beside the road that goes its own way: a boat, a train. It sets off when somebody
// comes near, so that he meets it.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class SimpleMove : public engine::Component {
 public:
  // Set by the template.
  float speed = 30;        // m/s, forward
  float startsFrom = 500;  // m between it and the camera

 protected:
  void OnUpdate() override;

 private:
  bool _isMoving = false;
};

}  // namespace game
