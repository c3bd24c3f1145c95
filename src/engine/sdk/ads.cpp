/*
 * Runs one simulated ad at a time. Show stores the ad, opens the panel and gives the caller a
 * task; Tick counts down, and End closes the panel and finishes the task. GiveUp reaches the same
 * End.
 */
#include "engine/sdk/ads.h"

#include <algorithm>
#include <utility>

#include "engine/log.h"
#include "engine/scene/time.h"

namespace engine {

void Ads::SetView(IAdView* view) {
  _view = view;
  if (_view && _isRunning) _view->Open(_running);
}

Task<AdEnd> Ads::ShowRewarded(std::string place) {
  return Show({std::move(place), true, RewardedLength, RewardedLength});
}
Task<AdEnd> Ads::ShowInterstitial(std::string place) {
  if (_restLeft > 0) return Task<AdEnd>::Finished(AdEnd::GivenUp);
  return Show({std::move(place), false, InterstitialLength, InterstitialLength});
}

Task<AdEnd> Ads::Show(Advertisement advertisement) {
  if (_isRunning) {
    log::Warning("the ad for {} was given up: the one for {} still runs", advertisement.place,
                 _running.place);
    return Task<AdEnd>::Finished(AdEnd::GivenUp);
  }
  _running = std::move(advertisement);
  _isRunning = true;
  _end = {};
  // Takes the task before the panel opens. If Open ended the ad at once, End would already have
  // replaced _end.
  const auto end = _end.GetTask();
  if (_view) _view->Open(_running);
  return end;
}

void Ads::Tick() {
  _restLeft -= Time::RealDelta();
  if (!_isRunning) return;
  _running.secondsLeft -= Time::RealDelta();
  if (_running.secondsLeft <= 0) End(AdEnd::Watched);
}

void Ads::End(AdEnd end) {
  if (!_isRunning) return;
  _isRunning = false;
  // Keeps the longer wait. An ad that ends 20 s after the start leaves 280 s, not 180.
  _restLeft = std::max(_restLeft, Rest);
  // Resets the state first, because the waiting code may request the next ad before Finish returns.
  auto waiting = std::exchange(_end, {});
  if (_view) _view->Close();
  waiting.Finish(end);
}

}  // namespace engine
