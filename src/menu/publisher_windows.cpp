/*
 * Keeps the open windows in step with the SDK: its events and the ad callbacks open windows
 * through Show, while Tick compares the banner with what the SDK wants. Initialize must run first,
 * as it registers the view and the handlers. The window handles are the shared state: a filled
 * handle stands for an existing window.
 */
#include "menu/publisher_windows.h"

#include "engine/scene/scene.h"
#include "engine/scene/time.h"
#include "engine/sdk/publisher_sdk.h"
#include "menu/ad_panel.h"
#include "ui/window_base.h"

namespace game {

void PublisherWindows::Initialize() {
  _ads.SetView(this);
  _sdk.RatingAsked.Add(this, &PublisherWindows::AskForRating);
  _sdk.SupportAsked.Add(this, &PublisherWindows::OpenSupport);
}

void PublisherWindows::Tick() {
  if (_ads.IsBannerShown() == static_cast<bool>(_banner)) return;
  if (_banner)
    _banner->Destroy();
  else
    ShowBanner().Forget();
}

engine::Task<> PublisherWindows::ShowBanner() {
  _banner = co_await _factory.Create("Window/Banner");
  _world.KeepAcrossScenes(*_banner);
}

void PublisherWindows::Open(const engine::Advertisement&) {
  _timeScale = engine::Time::Scale();
  // Comes after the speed is stored. The other way round, Close would restore 0.
  engine::Time::SetScale(0);
  Show("Window/Advertisement", &_advertisement).Forget();
  if (_advertisement) _advertisement->Get<AdPanel>()->number = _advertisements++;
}

void PublisherWindows::Close() {
  // Lets time run again after the ad. If a lobby has opened in the meantime, time is already
  // running.
  if (engine::Time::Scale() == 0) engine::Time::SetScale(_timeScale);
  if (_advertisement) _advertisement->Get<WindowBase>()->CloseWindow();
}

engine::Task<> PublisherWindows::Show(std::string address, Window* window) {
  // A window that is already closing doesn't block a new one. The handle then passes to the new
  // window.
  if (*window && !(*window)->Get<WindowBase>()->IsClosing()) co_return;
  *window = co_await _factory.Create(std::move(address));
  Drawn(**window);
  _world.KeepAcrossScenes(**window);
}

}  // namespace game
