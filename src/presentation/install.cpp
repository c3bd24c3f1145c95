/*
 * Registers nothing: Install leaves the container as it is.
 */
#include "presentation/install.h"

#include "engine/container/container.h"

namespace presentation {

void Install(engine::Container& services) {}

}  // namespace presentation
