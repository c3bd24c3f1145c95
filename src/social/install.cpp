#include "social/install.h"

#include "engine/container/container.h"

namespace social {

void Install(engine::Container& services) {}

}  // namespace social
