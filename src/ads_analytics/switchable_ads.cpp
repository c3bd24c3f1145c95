/*
 * Holds two ways to serve ads and the switch between them. AdsServiceQuorbel shows the publisher's
 * ads, and AdsServiceDummy shows none but still pays the rewards. SwitchableAdsDecorator passes
 * each call to one of the two, and chooses again at every race start.
 */
#include "ads_analytics/switchable_ads.h"

#include <stdexcept>

#include "ads_analytics/send_analytic_service.h"
#include "core/device_data_service.h"
#include "engine/async/wait.h"
#include "engine/log.h"
#include "engine/sdk/ads.h"
#include "race/race.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

// --- the publisher's ads

void AdsServiceQuorbel::ShowRewardedVideo(std::string place, std::function<void()> onFinished) {
  // Checked before the video starts, so the player does not watch one that cannot give a reward.
  if (!onFinished)
    throw std::invalid_argument("onVideoFinished: the video for " + place + " would pay nobody");
  Watch(std::move(place), std::move(onFinished)).Forget();
}

engine::Task<> AdsServiceQuorbel::Watch(std::string place, std::function<void()> onFinished) {
  // Any end other than Watched gives no reward. The callback is taken by value, so it lives in the
  // coroutine until the video is over.
  if (co_await _ads.ShowRewarded(std::move(place)) == engine::AdEnd::Watched) onFinished();
}

bool AdsServiceQuorbel::IsRewardedVideoReady(const std::string& place) const {
  return _device.IsInternetEnabled() && _ads.IsRewardedAvailable(place);
}

bool AdsServiceQuorbel::IsRewardedVideoRunning() const {
  // Running() has to be tested first, because there may be no ad at the moment. An interstitial
  // does not count as a rewarded video.
  return _ads.Running() && _ads.Running()->isRewarded;
}

void AdsServiceQuorbel::ShowInterstitial(std::string place) {
  if (!_device.IsInternetEnabled()) return;
  engine::log::Info("Show Interstitial");
  _ads.ShowInterstitial(std::move(place)).Forget();
}

void AdsServiceQuorbel::InformAboutRewardedOffer(const std::string& place) {
  _sendAnalyticService.RewardedOffer(place);
}

void AdsServiceQuorbel::ShowBanner() {
  _ads.ShowBanner();
}
void AdsServiceQuorbel::HideBanner() {
  _ads.HideBanner();
}

// --- no ads

void AdsServiceDummy::ShowRewardedVideo(std::string place, std::function<void()> onFinished) {
  // One reward can be pending at a time. A second request during the wait is ignored, and its
  // callback is not called.
  if (_waiting.IsRunning()) return;
  _waiting = PayLater(std::move(onFinished));
}

engine::Routine AdsServiceDummy::PayLater(std::function<void()> onFinished) {
  co_await engine::Seconds(Wait);
  // An empty callback is allowed here, while AdsServiceQuorbel throws for one.
  if (onFinished) onFinished();
}

// --- switching ads on and off

void SwitchableAdsDecorator::Initialize() {
  _race.Started.Add(this, &SwitchableAdsDecorator::Choose);
}

// The argument tells whether the start was excellent, which does not matter here. Until the first
// race starts, the publisher's ads are in use whatever the settings say.
void SwitchableAdsDecorator::Choose(bool) {
  if (_progress.Player().Settings.EnableAds)
    BecomeMain();
  else
    BecomeAlternative();
}

// Asked anew on each call, so a switch takes effect at once for all methods.
// IsRewardedVideoRunning then reports on the new service, not on a video begun by the other one.
IAdsService& SwitchableAdsDecorator::Implementation() const {
  if (_isAlternative) return _alternative;
  return _main;
}

void SwitchableAdsDecorator::ShowRewardedVideo(std::string place,
                                               std::function<void()> onFinished) {
  Implementation().ShowRewardedVideo(std::move(place), std::move(onFinished));
}
bool SwitchableAdsDecorator::IsRewardedVideoReady(const std::string& place) const {
  return Implementation().IsRewardedVideoReady(place);
}
bool SwitchableAdsDecorator::IsRewardedVideoRunning() const {
  return Implementation().IsRewardedVideoRunning();
}
void SwitchableAdsDecorator::ShowInterstitial(std::string place) {
  Implementation().ShowInterstitial(std::move(place));
}
void SwitchableAdsDecorator::InformAboutRewardedOffer(const std::string& place) {
  Implementation().InformAboutRewardedOffer(place);
}

}  // namespace game
