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
  // Steering starts from the present lane once the bike is let go.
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

/// Ends the hold if the race is left early, so that the next race does not start with it.
void LineKeeper::OnDestroyed() {
  if (_isKeeping) _game->IsKeepLine = false;
}

}  // namespace game
