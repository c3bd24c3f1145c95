#include "modes/install.h"

#include "engine/container/container.h"

namespace modes {

void Install(engine::Container& services) {}

}  // namespace modes
