#include "riders/install.h"

#include "engine/container/container.h"

namespace riders {

void Install(engine::Container& services) {}

}  // namespace riders
