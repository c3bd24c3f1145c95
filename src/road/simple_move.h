// Moves an object beside the road, such as a boat. It starts when the camera comes near. Each race
// finds it where it was at first.
#pragma once
#include "engine/scene/scene.h"
#include "race/race.h"

namespace game {

class SimpleMove : public engine::Component {
 public:
  // Set by the template that builds this object.
  float speed = 30;        // speed of the object, m/s
  float startsFrom = 500;  // the object starts when the camera is this close, m

  void Constructor(Race& race);

 protected:
  void OnUpdate() override;

 private:
  void GoBack();

  engine::Vector3 _start{0, 0, 0};
  bool _isMoving = false;
};

}  // namespace game
