/*
 * Registers the window service under its interface, and the info popups under their own type.
 */
#include "engine/container/container.h"
#include "ui/info_popup_window.h"
#include "ui/window_service.h"

namespace game {

void InstallUi(engine::Container& services) {
  services.Add<WindowService>().As<IWindowService>();
  services.Add<InfoPopups>();
}

}  // namespace game
