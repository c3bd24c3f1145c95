// How the classic game serves its ads. The panel is the live one; besides, nothing else is heard
// while an ad shows. Whoever has just started the game gets none between his first runs, and nobody
// does who leaves a run that has hardly begun. Videos that pay are there from the start.
#pragma once
#include "ads_analytics/ads_service.h"
#include "engine/async/event.h"

namespace engine {
class Ads;
}
namespace game {
class ITimerService;
class SwitchableAdsDecorator;
namespace legacy {
class SoundSilencer;
struct FirebaseParameters;
}  // namespace legacy
}  // namespace game

namespace classic {

class AdServingZelq final : public game::IAdsService {
 public:
  AdServingZelq(game::SwitchableAdsDecorator& live, const game::ITimerService& ride,
                const game::legacy::FirebaseParameters& parameters)
      : _live(live), _ride(ride), _parameters(parameters) {}

  /// A video that pays, to its end.
  engine::Event<> Watched;

  /// The first minutes after the start.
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
  const game::ITimerService& _ride;
  const game::legacy::FirebaseParameters& _parameters;
};

/// Takes the sound away as an ad opens, and brings it back softly. Lasts as long as the program.
class AdsStateSetter final : public engine::Component {
 public:
  engine::Ref<game::legacy::SoundSilencer> silencer;  // set by the template

  void Constructor(engine::Ads& ads, const game::legacy::FirebaseParameters& parameters) {
    _ads = &ads;
    _parameters = &parameters;
  }

 protected:
  void OnUpdate() override;

 private:
  engine::Ads* _ads = nullptr;
  const game::legacy::FirebaseParameters* _parameters = nullptr;
  bool _isActivated = false;
};

}  // namespace classic
