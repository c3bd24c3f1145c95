// The loading screen: an image with a progress bar. It slides up and fades when loading is done.
#pragma once
#include <functional>

namespace game {

enum class LoadingFault { NoInternet, BrokenLevel };

class ILoadingCurtain {
 public:
  virtual ~ILoadingCurtain() = default;
  virtual void Show() = 0;
  /// Shows the loading screen with the image for the start of the game.
  virtual void ShowFirst() = 0;
  /// Hides the loading screen. Does nothing if it is already hidden.
  virtual void Hide() = 0;
  /// True until the loading screen has gone completely.
  virtual bool IsSeen() const = 0;
  /// Shows the progress bar. `progress` is 0 to 1.
  virtual void ShowProgress(float progress) = 0;
  /// Shows that there is no internet, and a button to try again.
  void ShowNoInternetWarning(std::function<void()> onContinueClick) {
    Warn(LoadingFault::NoInternet, std::move(onContinueClick));
  }
  /// Shows that the level could not be loaded, and a button to try again.
  void ShowBrokenLevelWarning(std::function<void()> onContinueClick) {
    Warn(LoadingFault::BrokenLevel, std::move(onContinueClick));
  }

 protected:
  virtual void Warn(LoadingFault fault, std::function<void()> tryAgain) = 0;
};

}  // namespace game
