// Covers every wait: a picture over the whole screen with a progress bar, which slides up and out
// when it goes.
#pragma once
#include <functional>

namespace game {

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
  virtual void ShowNoInternetWarning(std::function<void()> onContinueClick) = 0;
  /// The same for a level that is there and does not open.
  virtual void ShowBrokenLevelWarning(std::function<void()> onContinueClick) = 0;
};

}  // namespace game
