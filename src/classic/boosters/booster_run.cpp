/*
 * Passes the fixed length of each physics step to the booster manager, but only while
 * stabilization is allowed and the run is not over.
 */
#include "classic/boosters/booster_run.h"

#include "classic/boosters/booster_manager.h"
#include "classic/run/run.h"
#include "race/game_service.h"

namespace classic {

void BoosterRun::Begin() {
  _boosters->Activate(BoosterType::Nothing);
}

void BoosterRun::OnPhysicsStep() {
  if (_game->StabilizationAllowed && !_run->IsOver()) _boosters->Work(engine::Time::PhysicsStep);
}

}  // namespace classic
