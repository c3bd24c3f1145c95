#include "riders/install.h"

#include "engine/container/container.h"
#include "riders/battle_service.h"

namespace riders {

void Install(engine::Container& services) {
  services.Add<BattleService>().As<IBattleService>();
}

}  // namespace riders
