/*
 * Registers the match making service, so that other code receives it as IMatchMakingService.
 */
#include "modes/install.h"

#include "engine/container/container.h"
#include "modes/match_making_service.h"

namespace modes {

void Install(engine::Container& services) {
  services.Add<MatchMakingService>().As<IMatchMakingService>();
}

}  // namespace modes
