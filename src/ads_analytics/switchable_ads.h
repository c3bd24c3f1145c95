// Shows the publisher's ads. If the player's settings switch ads off, no ads are shown. The player
// then gets the reward of a video without watching one, after a second. A change of this setting
// has an effect from the next race on.
#pragma once
#include "ads_analytics/ads_service.h"
#include "engine/async/routine.h"
#include "engine/async/task.h"
#include "engine/container/container.h"

namespace engine {
class Ads;
}

namespace game {

class DeviceDataService;
class PersistenceProgressService;
class Race;
class SendAnalyticService;

/// Shows the publisher's ads.
class AdsServiceQuorbel final : public IAdsService {
 public:
  AdsServiceQuorbel(engine::Ads& ads, SendAnalyticService& analytics, DeviceDataService& device)
      : _ads(ads), _sendAnalyticService(analytics), _device(device) {}

  using IAdsService::ShowRewardedVideo;
  void ShowRewardedVideo(std::string place, std::function<void()> onFinished) override;
  /// True if a video can be shown now. Videos need a network.
  bool IsRewardedVideoReady(const std::string& place) const override;
  bool IsRewardedVideoRunning() const override;
  void ShowInterstitial(std::string place) override;
  void InformAboutRewardedOffer(const std::string& place) override;
  void ShowBanner() override;
  void HideBanner() override;

 private:
  engine::Task<> Watch(std::string place, std::function<void()> onFinished);

  engine::Ads& _ads;
  SendAnalyticService& _sendAnalyticService;
  DeviceDataService& _device;
};

/// Shows no ads, but gives the player the rewards.
class AdsServiceDummy final : public IAdsService {
 public:
  static constexpr double Wait = 1;  // time until the player gets the reward, s

  using IAdsService::ShowRewardedVideo;
  void ShowRewardedVideo(std::string place, std::function<void()> onFinished) override;
  bool IsRewardedVideoReady(const std::string&) const override { return true; }
  bool IsRewardedVideoRunning() const override { return _waiting.IsRunning(); }
  void ShowInterstitial(std::string) override {}
  void InformAboutRewardedOffer(const std::string&) override {}
  void ShowBanner() override {}
  void HideBanner() override {}

 private:
  engine::Routine PayLater(std::function<void()> onFinished);

  engine::Routine _waiting;
};

class SwitchableAdsDecorator final : public IAdsService, public engine::IInitializable {
 public:
  SwitchableAdsDecorator(AdsServiceQuorbel& main, AdsServiceDummy& alternative, Race& race,
                         PersistenceProgressService& progress)
      : _main(main), _alternative(alternative), _race(race), _progress(progress) {}

  void Initialize() override;
  void BecomeMain() { _isAlternative = false; }
  void BecomeAlternative() { _isAlternative = true; }
  IAdsService& Implementation() const;

  using IAdsService::ShowRewardedVideo;
  void ShowRewardedVideo(std::string place, std::function<void()> onFinished) override;
  bool IsRewardedVideoReady(const std::string& place) const override;
  bool IsRewardedVideoRunning() const override;
  void ShowInterstitial(std::string place) override;
  void InformAboutRewardedOffer(const std::string& place) override;
  void ShowBanner() override { Implementation().ShowBanner(); }
  void HideBanner() override { Implementation().HideBanner(); }

 private:
  /// Switches ads on or off, as the player's settings say. Called when a race starts.
  void Choose(bool);

  AdsServiceQuorbel& _main;
  AdsServiceDummy& _alternative;
  Race& _race;
  PersistenceProgressService& _progress;
  bool _isAlternative = false;
};

}  // namespace game
