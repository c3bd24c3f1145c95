#include "garage_ui/install.h"

#include "engine/container/container.h"

namespace garage_ui {

void Install(engine::Container& services) {}

}  // namespace garage_ui
