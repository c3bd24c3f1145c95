#include "bike/install.h"

#include "engine/container/container.h"

namespace bike {

void Install(engine::Container& services) {}

}  // namespace bike
