#include "engine/container/container.h"
#include "rivals/battle_service.h"

namespace game {

void InstallRivals(engine::Container& services) {
  services.Add<BattleService>();
}

}  // namespace game
