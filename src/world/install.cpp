/*
 * Registers nothing: Install() leaves the container as it is.
 */
#include "world/install.h"

#include "engine/container/container.h"

namespace world {

void Install(engine::Container& services) {}

}  // namespace world
