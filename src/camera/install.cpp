/*
 * Registers the controller of picture quality with the game's services.
 */
#include "camera/quality_controller.h"
#include "engine/container/container.h"

namespace game {

void InstallCamera(engine::Container& services) {
  services.Add<QualityController>();
}

}  // namespace game
