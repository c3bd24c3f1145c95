#include "finish/reward_multiplier_viewer.h"

#include <fmt/format.h>

#include "ads_analytics/ads_service.h"
#include "core/localization_service.h"
#include "money/race_reward_service.h"
#include "ui/info_popup_window.h"

namespace game {

using engine::Time;
using placements::Multiplier;

void RewardMultiplierViewer::Constructor(IRaceRewardService& reward, IAdsService& ads,
                                         LocalizationService& localization, InfoPopups& popups) {
  _raceRewardService = &reward;
  _adsService = &ads;
  _localization = &localization;
  _infoPopups = &popups;
}

void RewardMultiplierViewer::Init(int rewardAmount) {
  _rewardAmount = rewardAmount;
  _adsService->InformAboutRewardedOffer(Multiplier);
  text->text = _localization->Has("get") ? _localization->For("get") : "Get";
  arrow->turn = ArrowClamps;
  DrawInfo();
}

void RewardMultiplierViewer::OnStart() {
  button->Clicked.Add(this, &RewardMultiplierViewer::ShowRewardVideo);
}

// --- arrow

void RewardMultiplierViewer::StartMultiplier() {
  Swing();
}

void RewardMultiplierViewer::Hide() {
  _isStopped = true;
  button->interactable = false;
  motion.Play("Hide");
}

engine::Routine RewardMultiplierViewer::Swing() {
  float angle = arrow->turn, target = ArrowClamps;
  while (!_isStopped) {
    // Stands still while a finger is on the button, so that it pays what it showed.
    const float speed = button->IsPressed() ? 0 : arrowSpeed;
    angle = engine::MoveTowards(angle, target, speed * Time::RealDelta());
    if (std::abs(angle - target) < 0.1f) target = -target;
    arrow->turn = angle;
    size_t zone = 0;
    while (zone + 1 < zones.size() && angle <= zones[zone].until) ++zone;
    if (zone != std::exchange(_zone, zone)) _flashes[zone] = true;
    DrawInfo();
    co_await engine::NextFrame();
  }
}

/// Flashes a zone when the arrow enters it. The button is grey if there is no video, and after it.
void RewardMultiplierViewer::OnUpdate() {
  constexpr float BrightenRate = 12;  // how fast a flash lights up, 1/s
  constexpr float FadeRate = 3;       // how fast a flash fades, 1/s
  button->grey = _isRewarded || !_adsService->IsRewardedVideoReady(Multiplier) ? 1 : 0;
  for (size_t i = 0; i < zoneLights.size(); ++i) {
    float& alpha = zoneLights[i]->alpha;
    alpha = _flashes[i] ? engine::MoveTowards(alpha, 1, BrightenRate * Time::RealDelta())
                        : engine::MoveTowards(alpha, 0, FadeRate * Time::RealDelta());
    if (alpha == 1) _flashes[i] = false;
  }
}

int RewardMultiplierViewer::CurrentReward() const {
  return engine::RoundToInt(CurrentMultiplier() * static_cast<float>(_rewardAmount));
}

void RewardMultiplierViewer::DrawInfo() {
  rewardText->text = std::to_string(CurrentReward());
}

// --- video

void RewardMultiplierViewer::ShowRewardVideo() {
  if (_isRewarded || _video.IsRunning()) return;
  if (!_adsService->IsRewardedVideoReady(Multiplier)) return _infoPopups->ExplainMissingVideo();
  _isStopped = true;
  _video = ShowVideo();
}

engine::Routine RewardMultiplierViewer::ShowVideo() {
  constexpr double StoppedArrowTime = 0.35;  // the player sees the stopped arrow for this time, s
  constexpr double LongestVideo = 30;        // the window waits at most this long for the video, s
  co_await engine::RealSeconds(StoppedArrowTime);
  button->interactable = false;
  _adsService->ShowRewardedVideo(Multiplier, this, &RewardMultiplierViewer::GetMultiplier);
  const double end = Time::RealNow() + LongestVideo;
  co_await engine::Until(
      [this, end] { return !_adsService->IsRewardedVideoRunning() || Time::RealNow() > end; });
  button->interactable = !_isRewarded;
}

void RewardMultiplierViewer::GetMultiplier() {
  if (std::exchange(_isRewarded, true)) return;
  _raceRewardService->PayMore(CurrentReward() - _rewardAmount,
                              fmt::format("_multiplier_{}", CurrentMultiplier()));
  MultiplierRewardCollected();
}

}  // namespace game
