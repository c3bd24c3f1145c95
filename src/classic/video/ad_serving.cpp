/*
 * Passes ad requests on to the live service and holds back interstitials that come too early or
 * after a short run. A separate component watches whether an ad is running and switches the sound
 * to match.
 */
#include "classic/video/ad_serving.h"

#include "ads_analytics/switchable_ads.h"
#include "data/firebase_parameters.h"
#include "engine/log.h"
#include "engine/scene/time.h"
#include "engine/sdk/ads.h"
#include "race/timer_service.h"
#include "sound/sound_silencer.h"

namespace classic {

bool AdServingZelq::AdsFree() const {
  // The setting is in minutes and the clock in seconds: 3 minutes end at 180.
  return engine::Time::RealNow() < 60 * _parameters.MinutesWithoutAds;
}

void AdServingZelq::ShowInterstitial(std::string place) {
  constexpr float ShortestRide = 20;  // shortest run that an ad may follow, s
  if (AdsFree() || _ride.RawValue() < ShortestRide)
    engine::log::Info("No ad at {} yet", place);
  else
    _live.ShowInterstitial(std::move(place));
}

void AdServingZelq::ShowRewardedVideo(std::string place, std::function<void()> onFinished) {
  _live.ShowRewardedVideo(std::move(place), [this, onFinished = std::move(onFinished)] {
    // Listeners of Watched run before the caller's own reward code.
    Watched();
    onFinished();
  });
}
bool AdServingZelq::IsRewardedVideoReady(const std::string& place) const {
  return _live.IsRewardedVideoReady(place);
}
bool AdServingZelq::IsRewardedVideoRunning() const {
  return _live.IsRewardedVideoRunning();
}
void AdServingZelq::InformAboutRewardedOffer(const std::string& place) {
  _live.InformAboutRewardedOffer(place);
}
void AdServingZelq::ShowBanner() {
  _live.ShowBanner();
}
void AdServingZelq::HideBanner() {
  _live.HideBanner();
}

void AdsStateSetter::OnLateUpdate() {
  const bool isShowing = _ads->Running() && _parameters->SilentAds;
  // `exchange` stores the new state and returns the old one, so the silencer is called only when
  // the state changes.
  if (isShowing == std::exchange(_isActivated, isShowing)) return;
  if (!isShowing) return silencer->SmoothActivateSound();
  silencer->DeactivateSound();
  silencer->TurnOffSound();
}

}  // namespace classic
