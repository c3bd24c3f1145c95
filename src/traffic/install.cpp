#include "traffic/install.h"

#include "engine/container/container.h"

namespace traffic {

void Install(engine::Container& services) {}

}  // namespace traffic
