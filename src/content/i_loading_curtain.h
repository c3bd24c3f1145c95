// The loading screen: a picture with a progress bar. It slides up when loading is done.
#pragma once
#include <functional>

namespace game {

enum class LoadingFault { NoInternet, BrokenLevel };

class ILoadingCurtain {
 public:
  virtual ~ILoadingCurtain() = default;
  virtual void Show() = 0;
  /// Shows the loading screen with the picture for the start of the game.
  virtual void ShowFirst() = 0;
  /// Does nothing if it is already hidden.
  virtual void Hide() = 0;
  /// Shows the progress bar. `progress`: 0 to 1.
  virtual void ShowProgress(float progress) = 0;
  /// Says that the internet is missing, with a button to try again.
  void ShowNoInternetWarning(std::function<void()> onContinueClick) {
    Warn(LoadingFault::NoInternet, std::move(onContinueClick));
  }
  /// Says that the level could not be loaded, with a button to try again.
  void ShowBrokenLevelWarning(std::function<void()> onContinueClick) {
    Warn(LoadingFault::BrokenLevel, std::move(onContinueClick));
  }

 protected:
  virtual void Warn(LoadingFault fault, std::function<void()> tryAgain) = 0;
};

}  // namespace game
