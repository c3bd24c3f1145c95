// Advertisements. No network stands behind them: each is a panel over the whole screen with a short
// countdown, and ends as "watched", or as "given up" if the player closes it earlier.
//
//   if (co_await ads.ShowRewarded("ad_rewarded_level_revive") == AdEnd::Watched) Revive();
//
// One at a time: while one runs, another request is given up at once. So is an interstitial that
// would come soon after another ad: nobody gets two in a row. The panel itself is an IAdView;
// without one the countdown runs all the same.
#pragma once
#include <string>

#include "engine/async/task.h"
#include "engine/container/container.h"

namespace engine {

enum class AdEnd { Watched, GivenUp };

struct Advertisement {
  std::string place;  // of the game, where it was asked for
  bool isRewarded = false;
  float length = 0;       // s
  float secondsLeft = 0;  // real ones: it goes on while the game stands still
};

/// Covers the screen and takes every touch. A closing button calls Ads::GiveUp.
class IAdView {
 public:
  virtual ~IAdView() = default;
  /// Then `advertisement.secondsLeft` counts down to 0.
  virtual void Open(const Advertisement& advertisement) = 0;
  virtual void Close() = 0;
};

class Ads : public ITickable {
 public:
  static constexpr float RewardedLength = 5;      // s
  static constexpr float InterstitialLength = 2;  // s
  /// From the start, and from every ad, until the next interstitial.
  static constexpr float Rest = 60;  // s

  /// Null: none. Whoever gives one takes it back before it goes.
  void SetView(IAdView* view);

  bool IsRewardedAvailable(const std::string& place) const { return !_isRunning; }
  Task<AdEnd> ShowRewarded(std::string place);
  Task<AdEnd> ShowInterstitial(std::string place);

  /// The one that runs; null if none does.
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
  float _restLeft = Rest;  // s
  bool _isRunning = false;
  bool _isBannerShown = false;
};

}  // namespace engine
