/*
 * Ends the offer in one of two ways: a rewarded video leads to the Revive state, while the skip
 * button or the end of the countdown opens the LooseGame window. Both ways check and set
 * `_isOver`, so only the first one counts, even if the video reports back after a skip.
 */
#include "crash/revive_window.h"

#include "ads_analytics/ads_service.h"
#include "core/device_data_service.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "data/window_static_data.h"
#include "ui/info_popup_window.h"
#include "ui/window_service.h"

namespace game {

using engine::Time;

void ReviveWindow::Constructor(LevelStateMachine& machine, IAdsService& ads,
                               IWindowService& windows, InfoPopups& popups,
                               DeviceDataService& device) {
  _stateMachine = &machine;
  _adsService = &ads;
  _windowService = &windows;
  _infoPopups = &popups;
  _device = &device;
}

void ReviveWindow::Initialize() {
  reviveButton->Clicked.Add(this, &ReviveWindow::ReviveForRewardedVideo);
  skipButton->Clicked.Add(this, &ReviveWindow::ShowLooseWindow);
  _adsService->InformAboutRewardedOffer(placements::Revive);
  _countdown = Countdown();
  constexpr double SteeringTime = 0.6;  // the player may still be steering, s
  WaitForThumb(Get<engine::Rectangle>(), SteeringTime);
}

bool ReviveWindow::IsVideoReady() const {
  return _adsService->IsRewardedVideoReady(placements::Revive);
}

engine::Routine ReviveWindow::Countdown() {
  // The skip button appears when only this share of the time is left, so that players don't press
  // it by mistake.
  constexpr float SkipBelow = 0.75f;
  for (float left = timeToLoose; left > 0; left -= Time::RealDelta()) {
    filler->fill = left / timeToLoose;
    // With 5 s to decide, the button can appear once less than 3.75 s are left. Without a ready
    // video it stays hidden, and the countdown goes on.
    if (filler->fill < SkipBelow && IsVideoReady()) skipButton->object.SetActive(true);
    co_await engine::NextFrame();
  }
  reviveButton->interactable = false;
  ShowLooseWindow();
}

void ReviveWindow::ReviveForRewardedVideo() {
  if (_isOver) return;
  // Leaves before the countdown is stopped, so the time keeps running and the player can press the
  // button again.
  if (!_device->IsInternetEnabled() || !IsVideoReady()) return _infoPopups->ExplainMissingVideo();
  // Otherwise the time could run out during the video and open the window for a lost race.
  _countdown.Stop();
  reviveButton->interactable = false;
  skipButton->object.SetActive(true);  // lets the player give up if the video is cancelled
  _adsService->ShowRewardedVideo(placements::Revive, this, &ReviveWindow::Revive);
}

void ReviveWindow::Revive() {
  // The exchange sets the flag and returns its old value, so a later call stops here.
  if (IsClosing() || std::exchange(_isOver, true)) return;
  _stateMachine->Enter<LevelStates::Revive>();
  CloseWindow();
}

void ReviveWindow::ShowLooseWindow() {
  if (IsClosing() || std::exchange(_isOver, true)) return;
  _countdown.Stop();
  _windowService->OpenWindow(WindowTypeId::LooseGame).Forget();
  CloseWindow();
}

}  // namespace game
