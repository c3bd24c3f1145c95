/*
 * Adds BattleService to the container that the caller passes in.
 */
#include "riders/install.h"

#include "engine/container/container.h"
#include "riders/battle_service.h"

namespace game {

void InstallRiders(engine::Container& services) {
  services.Add<BattleService>();
}

}  // namespace game
