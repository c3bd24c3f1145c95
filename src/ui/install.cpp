#include "ui/install.h"

#include "engine/container/container.h"

namespace ui {

void Install(engine::Container& services) {}

}  // namespace ui
