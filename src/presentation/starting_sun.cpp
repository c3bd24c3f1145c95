/*
 * Turns the sky with the camera from the duel until the follower's transition ends, then puts the
 * sun back.
 */
#include "presentation/starting_sun.h"

#include "engine/render/graphics.h"

namespace presentation {

void StartingSun::OnStart() {
  engine::Container& services = *world.Services();
  if (services.Has<engine::Graphics>()) _graphics = &services.Get<engine::Graphics>();
}

void StartingSun::OnLateUpdate() {
  if (!_graphics) return;
  const bool isDuel = follower->State() == StateType::DragRace;
  if (isDuel && !_isTurned) {
    // Saved once per duel, before the first turn overwrites it.
    _side = _graphics->air.SunSide;
    _isTurned = true;
  }
  if (!_isTurned) return;
  // In the frame where this becomes false, turn is 0, which restores _side.
  _isTurned = isDuel || follower->IsTransition();
  const engine::Vector3 ahead = transform.Forward();
  const float turn = _isTurned ? std::atan2(ahead.x, ahead.z) * engine::RadiansToDegrees : 0;
  _graphics->air.SunSide = turn + _side;
}

}  // namespace presentation
