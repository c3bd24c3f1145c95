#include "economy/install.h"

#include "engine/container/container.h"

namespace economy {

void Install(engine::Container& services) {}

}  // namespace economy
