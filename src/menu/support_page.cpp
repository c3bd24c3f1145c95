#include "menu/support_page.h"

#include "core/i_app_info_service.h"

namespace game {

void SupportPage::Initialize() {
  version->text = "Corvanta 3D, version " + _app->AppVersion();
}

}  // namespace game
