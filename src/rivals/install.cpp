/*
 * Makes the battle and player skill services available through the container they are added to.
 */
#include "engine/container/container.h"
#include "rivals/battle_service.h"
#include "rivals/player_skill_service.h"

namespace game {

void InstallRivals(engine::Container& services) {
  services.Add<BattleService>();
  services.Add<PlayerSkillService>();
}

}  // namespace game
