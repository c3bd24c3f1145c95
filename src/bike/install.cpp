/*
 * Registers Finger as a service in the container passed in.
 */
#include "bike/finger.h"
#include "engine/container/container.h"

namespace game {

void InstallBike(engine::Container& services) {
  services.Add<Finger>();
}

}  // namespace game
