// Shows adverts: videos that pay a reward, and adverts between races.
//
//   if (!_ads.IsRewardedVideoReady(placements::Revive)) return _popups->ExplainMissingVideo();
//   _ads.ShowRewardedVideo(placements::Revive, this, &ReviveWindow::Revive);
//
// Only one video runs at a time. A request during a video is ignored, so a double click pays only
// once.
#pragma once
#include <functional>
#include <string>

#include "engine/scene/component.h"

namespace game {

/// Names of the places where adverts are shown. Reports use them.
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

  /// Shows a video. Calls `onFinished` only if the player watches it to the end. The window that
  /// asked may be closed by then, so keep scene objects in a Ref.
  virtual void ShowRewardedVideo(std::string place, std::function<void()> onFinished) = 0;
  /// Calls a method of a component when the video ends, if the component still exists.
  template <class Owner, class Method>
  void ShowRewardedVideo(std::string place, Owner* owner, Method method) {
    ShowRewardedVideo(std::move(place), [owner = engine::Ref<Owner>(*owner), method] {
      if (owner) ((*owner).*method)();
    });
  }
  virtual bool IsRewardedVideoReady(const std::string& place) const = 0;
  /// True while a video is running that may still pay. Nothing is called when a player cancels a
  /// video.
  virtual bool IsRewardedVideoRunning() const = 0;
  virtual void ShowInterstitial(std::string place) = 0;
  /// Reports that the player saw an offer to watch a video.
  virtual void InformAboutRewardedOffer(const std::string& place) = 0;
  virtual void ShowBanner() = 0;
  virtual void HideBanner() = 0;
};

}  // namespace game
