/*
 * Registers the booster manager with the container that the caller passes in.
 */
#include "classic/boosters/install.h"

#include "classic/boosters/booster_manager.h"
#include "engine/container/container.h"

namespace classic {

void InstallBoosters(engine::Container& services) {
  services.Add<BoosterManager>();
}

}  // namespace classic
