/*
 * Registers the services for names and for match making, the latter also under its interface.
 */
#include "engine/container/container.h"
#include "social/match_making_service.h"
#include "social/name_service.h"

namespace game {

void InstallSocial(engine::Container& services) {
  services.Add<NameService>();
  services.Add<MatchMakingService>().As<IMatchMakingService>();
}

}  // namespace game
