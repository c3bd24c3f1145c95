/*
 * Fills in the version text when the window is set up.
 */
#include "menu/support_page.h"

#include "core/app_info_service.h"

namespace game {

void SupportPage::Initialize() {
  version->Say("Corvanta 3D, version {0}", _app->AppVersion());
}

}  // namespace game
