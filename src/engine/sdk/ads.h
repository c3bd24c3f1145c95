// Advertisements. They are simulated: each is a full-screen panel with a short countdown. It ends
// as Watched, or as GivenUp if the player closes it early.
//
//   if (co_await ads.ShowRewarded("ad_rewarded_level_revive") == AdEnd::Watched) Revive();
//
// Only one ad runs at a time. A request during an ad ends at once as GivenUp. An interstitial that
// is requested too soon after another ad also ends as GivenUp. The panel is an IAdView. Without a
// panel, the countdown still runs.
#pragma once
#include <string>

#include "engine/async/task.h"
#include "engine/container/container.h"

namespace engine {

enum class AdEnd { Watched, GivenUp };

struct Advertisement {
  std::string place;  // where in the game the ad was requested
  bool isRewarded = false;
  float length = 0;       // length of the ad, s
  float secondsLeft = 0;  // in real time, which continues while the game is paused
};

/// The panel of an ad. It covers the screen and blocks all touches. Its close button calls
/// Ads::GiveUp.
class IAdView {
 public:
  virtual ~IAdView() = default;
  /// Shows the ad. `advertisement.secondsLeft` then counts down to 0.
  virtual void Open(const Advertisement& advertisement) = 0;
  virtual void Close() = 0;
};

class Ads : public ITickable {
 public:
  static constexpr float RewardedLength = 5;      // s
  static constexpr float InterstitialLength = 2;  // s
  /// Shortest time from the program's start to the first interstitial, s.
  static constexpr float FirstRest = 300;
  /// Shortest time between an ad of any kind and the next interstitial, s.
  static constexpr float Rest = 180;

  /// Sets the panel that shows the ads. Before the panel is destroyed, call this with null.
  void SetView(IAdView* view);

  bool IsRewardedAvailable(const std::string& place) const { return !_isRunning; }
  Task<AdEnd> ShowRewarded(std::string place);
  Task<AdEnd> ShowInterstitial(std::string place);

  /// Returns the current ad, or null.
  const Advertisement* Running() const { return _isRunning ? &_running : nullptr; }
  void GiveUp() { End(AdEnd::GivenUp); }

  void ShowBanner() { _isBannerShown = true; }
  void HideBanner() { _isBannerShown = false; }
  bool IsBannerShown() const { return _isBannerShown; }

  void Tick() override;

 private:
  Task<AdEnd> Show(Advertisement advertisement);
  void End(AdEnd end);

  IAdView* _view = nullptr;
  Advertisement _running;
  TaskSource<AdEnd> _end;
  float _restLeft = FirstRest;  // s until the next interstitial may be shown
  bool _isRunning = false;
  bool _isBannerShown = false;
};

}  // namespace engine
