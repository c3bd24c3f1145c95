#include "ui/install.h"

#include "engine/container/container.h"
#include "ui/info_popup_window.h"
#include "ui/window_service.h"

namespace ui {

void Install(engine::Container& services) {
  services.Add<WindowService>().As<IWindowService>();
  services.Add<InfoPopups>();
}

}  // namespace ui
