/*
 * Compares the camera's distance with `startsFrom` each frame until the object starts, then moves
 * it without further checks until the next race begins.
 */
#include "road/simple_move.h"

#include "engine/render/graphics.h"

namespace game {

void SimpleMove::Constructor(Race& race) {
  _start = transform.Position();
  race.Began.Add(this, &SimpleMove::GoBack);
}

void SimpleMove::GoBack() {
  transform.SetPosition(_start);
  _isMoving = false;
}

void SimpleMove::OnUpdate() {
  if (!_isMoving) {
    const auto camera = world.Services()->Get<engine::Graphics>().MainCamera();
    // Only z counts, so an object far to the side starts too.
    _isMoving =
        camera && std::abs(camera->transform.Position().z - transform.Position().z) < startsFrom;
    return;
  }
  transform.SetPosition(transform.Position() +
                        transform.Forward() * (speed * engine::Time::Delta()));
}

}  // namespace game
