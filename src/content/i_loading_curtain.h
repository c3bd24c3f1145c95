// Covers every wait: a picture over the whole screen with a progress bar, which slides up and out
// when it goes.
#pragma once
#include <functional>

namespace game {

enum class LoadingFault { NoInternet, BrokenLevel };

class ILoadingCurtain {
 public:
  virtual ~ILoadingCurtain() = default;
  virtual void Show() = 0;
  /// With the picture for the start of the game.
  virtual void ShowFirst() = 0;
  /// A hidden curtain stays hidden.
  virtual void Hide() = 0;
  /// 0 to 1; shows the bar.
  virtual void ShowProgress(float progress) = 0;
  /// Says that content did not come, with a button to try again.
  void ShowNoInternetWarning(std::function<void()> onContinueClick) {
    Warn(LoadingFault::NoInternet, std::move(onContinueClick));
  }
  /// The same for a level that is there and does not open.
  void ShowBrokenLevelWarning(std::function<void()> onContinueClick) {
    Warn(LoadingFault::BrokenLevel, std::move(onContinueClick));
  }

 protected:
  virtual void Warn(LoadingFault fault, std::function<void()> tryAgain) = 0;
};

}  // namespace game
