/*
 * Binds the match making service, which can also be requested as IMatchMakingService.
 */
#include "app/install/modes.h"

#include "engine/container/container.h"
#include "social/match_making_service.h"

namespace game {

void InstallModes(engine::Container& services) {
  services.Add<MatchMakingService>().As<IMatchMakingService>();
}

}  // namespace game
