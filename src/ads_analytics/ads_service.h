// Videos that pay, and those between races.
//
//   if (!_ads.IsRewardedVideoReady(placements::Revive)) return _popups->ExplainMissingVideo();
//   _ads.ShowRewardedVideo(placements::Revive, this, &ReviveWindow::Revive);
//
// One video runs at a time: a request that comes meanwhile is dropped, so a double click pays once.
#pragma once
#include <functional>
#include <string>

#include "engine/scene/component.h"

namespace game {

/// Places that ads are asked for at.
namespace placements {
inline constexpr const char* Revive = "ad_rewarded_level_revive";
inline constexpr const char* Multiplier = "ad_rewarded_multiplier_reward";
inline constexpr const char* TakeMoto = "ad_rewarded_free_take_moto";
inline constexpr const char* GetMoto = "ad_rewarded_promo_moto_point";
inline constexpr const char* UpgradeSpeed = "ad_rewarded_upgrade_speed";
inline constexpr const char* UpgradePower = "ad_rewarded_upgrade_power";
inline constexpr const char* UpgradeNitro = "ad_rewarded_upgrade_nitro";
inline constexpr const char* FreeUpgrade = "ad_rewarded_free_upgrade";
inline constexpr const char* Double = "ad_rewarded_double_reward";
inline constexpr const char* LevelComplete = "ad_interstitial_level_complete";
inline constexpr const char* LevelLeave = "ad_interstitial_level_leave";
}  // namespace placements

class IAdsService {
 public:
  virtual ~IAdsService() = default;

  /// `onFinished` is called once the video was watched to its end; given up, nothing is called. It
  /// may come when the window that asked is gone: hold things of the scene by Ref.
  virtual void ShowRewardedVideo(std::string place, std::function<void()> onFinished) = 0;
  /// Calls a method of a component, if that still lives.
  template <class Owner, class Method>
  void ShowRewardedVideo(std::string place, Owner* owner, Method method) {
    ShowRewardedVideo(std::move(place), [owner = engine::Ref<Owner>(*owner), method] {
      if (owner) ((*owner).*method)();
    });
  }
  virtual bool IsRewardedVideoReady(const std::string& place) const = 0;
  /// One runs that may still pay. Nobody tells of a video that was given up.
  virtual bool IsRewardedVideoRunning() const = 0;
  virtual void ShowInterstitial(std::string place) = 0;
  /// An offer was seen.
  virtual void InformAboutRewardedOffer(const std::string& place) = 0;
  virtual void ShowBanner() = 0;
  virtual void HideBanner() = 0;
};

}  // namespace game
