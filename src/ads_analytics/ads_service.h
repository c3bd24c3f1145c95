// Videos that pay, and those between races.
#pragma once
#include <functional>
#include <string>

namespace ads_analytics {

/// Places that ads are asked for at.
namespace placements {
inline constexpr const char* Revive = "ad_rewarded_level_revive";
inline constexpr const char* Multiplier = "ad_rewarded_multiplier_reward";
inline constexpr const char* TakeMoto = "ad_rewarded_free_take_moto";
inline constexpr const char* LevelComplete = "ad_interstitial_level_complete";
inline constexpr const char* LevelRestart = "ad_interstitial_level_restart";
}  // namespace placements

class IAdsService {
 public:
  virtual ~IAdsService() = default;

  /// `onFinished` is called once the video was watched to its end; given up, nothing is called.
  virtual void ShowRewardedVideo(std::string place, std::function<void()> onFinished) = 0;
  virtual bool IsRewardedVideoReady(const std::string& place) const = 0;
  virtual void ShowInterstitial(std::string place) = 0;
  /// An offer was seen.
  virtual void InformAboutRewardedOffer(const std::string& place) = 0;
  virtual void ShowBanner() = 0;
  virtual void HideBanner() = 0;
};

}  // namespace ads_analytics
