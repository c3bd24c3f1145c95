/*
 * Registers RaceExits, which the race windows take in their Constructor.
 */
#include "garage_ui/install.h"

#include "engine/container/container.h"
#include "garage_ui/race_exits.h"

namespace garage_ui {

void Install(engine::Container& services) {
  services.Add<RaceExits>();
}

}  // namespace garage_ui
