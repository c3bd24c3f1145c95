#include "road/simple_move.h"

#include "engine/render/graphics.h"

namespace game {

void SimpleMove::OnUpdate() {
  if (!_isMoving) {
    const auto camera = world.Services()->Get<engine::Graphics>().MainCamera();
    _isMoving =
        camera && std::abs(camera->transform.Position().z - transform.Position().z) < startsFrom;
    return;
  }
  transform.SetPosition(transform.Position() +
                        transform.Forward() * (speed * engine::Time::Delta()));
}

}  // namespace game
