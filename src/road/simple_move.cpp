#include "road/simple_move.h"

#include "engine/render/graphics.h"

namespace game {

void SimpleMove::OnUpdate() {
  if (!_isMoving) {
    const auto eye = world.Services()->Get<engine::Graphics>().MainCamera();
    _isMoving = eye && std::abs(eye->transform.Position().z - transform.Position().z) < startsFrom;
    return;
  }
  transform.SetPosition(transform.Position() +
                        transform.Forward() * (speed * engine::Time::Delta()));
}

}  // namespace game
