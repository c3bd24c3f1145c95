#include "bike/line_keeper.h"

#include "bike/odometer.h"
#include "bike/steer_target_setter.h"
#include "race/game_service.h"

namespace game {

void LineKeeper::Keep(float distance) {
  steer->KeepLine();
  _keepDistance = distance;
  _isKeeping = true;
  _game->IsKeepLine = true;
  // When the bike may steer again, it starts from its present x, and not from an old target.
  if (control->IsPlayer())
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

/// Resets IsKeepLine if the player leaves the race while the bike is held in its lane. Otherwise
/// the next race would start with the old value.
void LineKeeper::OnDestroyed() {
  if (_isKeeping) _game->IsKeepLine = false;
}

}  // namespace game
