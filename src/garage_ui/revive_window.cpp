/*
 * Gives the player a limited time to continue the race for a video. The watched video leads to
 * Revive, while the skip button and the end of the countdown lead to ShowLooseWindow. Both set
 * `_isOver`, so the first one decides and the other does nothing.
 */
#include "garage_ui/revive_window.h"

#include "ads_analytics/ads_service.h"
#include "garage_ui/race_exits.h"
#include "ui/window_service.h"

namespace garage_ui {

using engine::Time;

void ReviveWindow::Constructor(ads_analytics::IAdsService& ads, ui::IWindowService& windows,
                               RaceExits& exits) {
  _ads = &ads;
  _windows = &windows;
  _exits = &exits;
}

void ReviveWindow::Initialize() {
  reviveButton->Clicked.Add(this, &ReviveWindow::ReviveForRewardedVideo);
  skipButton->Clicked.Add(this, &ReviveWindow::ShowLooseWindow);
  skipButton->object.SetActive(false);
  _ads->InformAboutRewardedOffer(ads_analytics::placements::Revive);
  _countdown = Countdown();
}

engine::Routine ReviveWindow::Countdown() {
  constexpr float SkipBelow = 0.75f;  // of the time: nobody gives up by mistake
  for (float left = timeToLoose; left > 0; left -= Time::RealDelta()) {
    filler->fill = left / timeToLoose;
    // With 5 s in total, the skip button appears when less than 3.75 s are left, so after about
    // 1.25 s.
    if (filler->fill < SkipBelow) skipButton->object.SetActive(true);
    co_await engine::NextFrame();
  }
  reviveButton->interactable = false;
  ShowLooseWindow();
}

void ReviveWindow::ReviveForRewardedVideo() {
  if (_isOver) return;
  // Without a video the countdown runs on behind the popup, and the player can press the button
  // again while time is left.
  if (!_ads->IsRewardedVideoReady(ads_analytics::placements::Revive)) {
    ShowInfoPopup(ui::InfoPopupWindow::InfoType::RewardedVideoNotLoaded).Forget();
    return;
  }
  // Otherwise the time could run out during the video and open the lose window.
  _countdown.Stop();
  reviveButton->interactable = false;
  skipButton->object.SetActive(true);  // the way on if the video is given up
  // The window may be gone when the video ends, so the callback checks this reference before it
  // uses the window.
  const engine::Ref<ReviveWindow> self = *this;
  _ads->ShowRewardedVideo(ads_analytics::placements::Revive, [self] {
    if (self) self->Revive();
  });
}

void ReviveWindow::Revive() {
  if (std::exchange(_isOver, true)) return;
  Leave(*_exits, &RaceExits::Revive);
}

void ReviveWindow::ShowLooseWindow() {
  if (std::exchange(_isOver, true)) return;
  _countdown.Stop();
  _windows->OpenWindow(core::WindowTypeId::LooseGame).Forget();
  CloseWindow();
}

engine::Task<> ReviveWindow::ShowInfoPopup(ui::InfoPopupWindow::InfoType type) {
  // Closes the popup of an earlier tap, so that repeated taps do not pile them up.
  if (_popup) _popup->CloseWindow();
  const auto window = co_await _windows->OpenWindow(core::WindowTypeId::PopupInfo);
  _popup = window->Get<ui::InfoPopupWindow>();
  _popup->infoType = type;
}

}  // namespace garage_ui
