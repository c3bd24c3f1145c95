// Shows ads: videos that give the player a reward, and ads between races.
//
//   if (!_ads.IsRewardedVideoReady(placements::Revive)) return _popups->ExplainMissingVideo();
//   _ads.ShowRewardedVideo(placements::Revive, this, &ReviveWindow::Revive);
//
// Only one video runs at a time. Requests during a video are ignored, so a double click gives only
// one reward.
#pragma once
#include <functional>
#include <string>

#include "engine/scene/component.h"

namespace game {

/// Names of the occasions on which ads are shown. They are used in analytics.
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

  /// Shows a video. Calls `onFinished` only if the player watches the whole video. The window that
  /// asked for the video may be closed by then, so keep objects of the scene in a Ref.
  virtual void ShowRewardedVideo(std::string place, std::function<void()> onFinished) = 0;
  /// Shows a video, and then calls a method of a component if the component still exists.
  template <class Owner, class Method>
  void ShowRewardedVideo(std::string place, Owner* owner, Method method) {
    ShowRewardedVideo(std::move(place), [owner = engine::Ref<Owner>(*owner), method] {
      if (owner) ((*owner).*method)();
    });
  }
  virtual bool IsRewardedVideoReady(const std::string& place) const = 0;
  /// True while a video with a reward is running.
  virtual bool IsRewardedVideoRunning() const = 0;
  virtual void ShowInterstitial(std::string place) = 0;
  /// Reports that the player saw an offer to watch a video.
  virtual void InformAboutRewardedOffer(const std::string& place) = 0;
  virtual void ShowBanner() = 0;
  virtual void HideBanner() = 0;
};

}  // namespace game
