// Decides when the classic game shows ads. The ads come from the main game's ad service. There are
// no ads between runs in the first minutes after the program's start, nor after very short runs.
// Videos for rewards are available from the start. The game is silent during an ad.
#pragma once
#include "ads_analytics/ads_service.h"
#include "engine/async/event.h"

namespace engine {
class Ads;
}
namespace game {
class SwitchableAdsDecorator;
class TimerService;
namespace legacy {
class SoundSilencer;
struct FirebaseParameters;
}  // namespace legacy
}  // namespace game

namespace classic {

class AdServingZelq final : public game::IAdsService {
 public:
  AdServingZelq(game::SwitchableAdsDecorator& live, const game::TimerService& ride,
                const game::legacy::FirebaseParameters& parameters)
      : _live(live), _ride(ride), _parameters(parameters) {}

  /// Sent when the player has watched a reward video to its end.
  engine::Event<> Watched;

  /// True in the first minutes after the start, when no ads are shown.
  bool AdsFree() const;

  using IAdsService::ShowRewardedVideo;
  void ShowRewardedVideo(std::string place, std::function<void()> onFinished) override;
  bool IsRewardedVideoReady(const std::string& place) const override;
  bool IsRewardedVideoRunning() const override;
  void ShowInterstitial(std::string place) override;
  void InformAboutRewardedOffer(const std::string& place) override;
  void ShowBanner() override;
  void HideBanner() override;

 private:
  game::SwitchableAdsDecorator& _live;
  const game::TimerService& _ride;
  const game::legacy::FirebaseParameters& _parameters;
};

/// Switches the sound off when an ad opens, and fades it in afterwards. Exists as long as the
/// program.
class AdsStateSetter final : public engine::Component {
 public:
  engine::Ref<game::legacy::SoundSilencer> silencer;  // switches the sound off; set by the template

  void Constructor(engine::Ads& ads, const game::legacy::FirebaseParameters& parameters) {
    _ads = &ads;
    _parameters = &parameters;
  }

 protected:
  void OnLateUpdate() override;

 private:
  engine::Ads* _ads = nullptr;
  const game::legacy::FirebaseParameters* _parameters = nullptr;
  bool _isActivated = false;
};

}  // namespace classic
