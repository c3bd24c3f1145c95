/*
 * Registers the race HUD as a service in the given container.
 */
#include "engine/container/container.h"
#include "hud/race_hud.h"

namespace game {

void InstallHud(engine::Container& services) {
  services.Add<RaceHud>();
}

}  // namespace game
