/*
 * Opens the help page when the publisher's kit asks for it, and hides it once the closing
 * animation has ended.
 */
#include "ads_analytics/support_page.h"

#include "core/i_app_info_service.h"
#include "engine/async/wait.h"
#include "engine/sdk/publisher_sdk.h"

namespace game {

void SupportPage::OnCreated() {
  screen->SetActive(false);
  version->text = "Corvanta 3D, version " + _app->AppVersion();
  _sdk->SupportAsked.Add(this, &SupportPage::Open);
  done->Clicked.Add(this, [this] { _closing = Close(); });
}

void SupportPage::Open() {
  // Stops a closing that is still under way. Otherwise its last step would hide the page that was
  // just opened again.
  _closing.Stop();
  screen->SetActive(true);
  motion.Play("Open");
}

engine::Routine SupportPage::Close() {
  motion.Play("Close");
  co_await engine::Until([this] { return !motion.IsPlaying(); });
  screen->SetActive(false);
}

}  // namespace game
