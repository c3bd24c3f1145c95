#include "bike/line_keeper.h"

#include "bike/skier.h"
#include "bike/steer_target_setter.h"
#include "race/game_service.h"

namespace game {

void LineKeeper::Keep(float distance) {
  steer->KeepLine();
  _keepDistance = distance;
  _isKeeping = true;
  _game->IsKeepLine = true;
  // The finger goes on from the lane that is held.
  if (control->manualHandling)
    target->Set(engine::Clamp(transform.Position().x, target->clamp.x, target->clamp.y));
}

void LineKeeper::OnUpdate() {
  if (_isKeeping && odometer->Distance > _keepDistance) Release();
}

void LineKeeper::Release() {
  if (!std::exchange(_isLineCrossed, true)) LineCrossed();
  steer->ReleaseLine();
  _game->IsKeepLine = false;
  _isKeeping = false;
}

/// A race that is left early must not bind the next one.
void LineKeeper::OnDestroyed() {
  if (_isKeeping) _game->IsKeepLine = false;
}

}  // namespace game
