/*
 * Swings an arrow whose angle picks the multiplier of the race's money. Init sets the sum and
 * StartMultiplier starts the swing. Stop freezes the angle and shows the video, after which
 * Collect pays by that same angle.
 */
#include "garage_ui/reward_multiplier_viewer.h"

#include <fmt/format.h>

#include "ads_analytics/ads_service.h"
#include "economy/race_reward_service.h"

namespace garage_ui {

void RewardMultiplierViewer::Constructor(economy::IRaceRewardService& reward,
                                         ads_analytics::IAdsService& ads) {
  _reward = &reward;
  _ads = &ads;
}

void RewardMultiplierViewer::Init(int money) {
  _money = money;
  _ads->InformAboutRewardedOffer(ads_analytics::placements::Multiplier);
}

void RewardMultiplierViewer::OnStart() {
  getButton->Clicked.Add(this, &RewardMultiplierViewer::Stop);
  // Relies on Init having set the money. With none there is nothing to multiply, and the button
  // stays off.
  getButton->interactable = _money > 0;
}

// With the default zones, -20 degrees gives 1.2, 0 gives 1.5 and 50 gives 2. A zone's end belongs
// to the next zone, so exactly -8 gives 1.5.
float RewardMultiplierViewer::Multiplier() const {
  return _angle < zoneEnds[0]   ? multipliers[0]
         : _angle < zoneEnds[1] ? multipliers[1]
                                : multipliers[2];
}

void RewardMultiplierViewer::OnUpdate() {
  constexpr float Widest = 68, Swing = 2.6f;  // degrees; radians a second
  if (!_isSwinging || _isStopped) return;
  _time += engine::Time::RealDelta();
  // Starts at the far left, -68 degrees, and reaches 68 after about 1.2 s. The arrow is slowest at
  // both ends.
  _angle = -Widest * std::cos(_time * Swing);
  arrow->turn = -_angle;
  amountText->text = std::to_string(engine::RoundToInt(static_cast<float>(_money) * Multiplier()));
}

void RewardMultiplierViewer::Stop() {
  if (_isStopped || !_ads->IsRewardedVideoReady(ads_analytics::placements::Multiplier)) return;
  _isStopped = true;
  getButton->interactable = false;
  const engine::Ref<RewardMultiplierViewer> self = *this;
  _ads->ShowRewardedVideo(ads_analytics::placements::Multiplier, [self] {
    if (self) self->Collect();
  });
}

void RewardMultiplierViewer::Collect() {
  // Adds only the extra part, since the reward already holds the money itself: 200 at 1.5 adds
  // 100.
  const int more = engine::RoundToInt(static_cast<float>(_money) * (Multiplier() - 1));
  _reward->AddMoney(more, fmt::format("_multiplier_{}", Multiplier()));
  MultiplierRewardCollected();
}

}  // namespace garage_ui
