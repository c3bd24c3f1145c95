// The base class of all windows, such as pause, results and offers. The window service opens a
// window by its type. Windows move in real time, because the game may be paused. They remove
// themselves after closing.
//
// The order of events: the window is created, and its opener sets fields. Initialize() is called,
// and the player sees the window. CloseWindow() starts the "Close" animation. At its end CleanUp()
// is called.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

/// True if something else covers this screen and takes the touches, such as an ad or a question.
bool IsCovered(const engine::SceneObject& screen);

/// Lets touches through a screen that opens by itself, for some seconds. They are meant for what
/// was there before, because the player may still be steering or pressing another button.
engine::Routine WaitForThumb(engine::Ref<engine::Rectangle> screen, double seconds);

class WindowBase : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Button> closeButton;  // optional; without it, only code can close the window
  engine::Animation<"Open", "Close"> motion;

  /// Starts to close the window. Only the first call has an effect.
  void CloseWindow();
  bool IsOpened() const { return _isOpened; }
  bool IsClosing() const { return _isClosing; }
  bool IsCovered() const { return game::IsCovered(object); }

 protected:
  /// Called when the opener has set all fields, just before the player sees the window.
  virtual void Initialize() {}
  /// Called whenever the window is removed, even if it is removed together with its scene.
  virtual void CleanUp() {}

  void OnStart() override;
  void OnDestroyed() override { CleanUp(); }

 private:
  static constexpr float CloseTime = 0.15f;  // time that the "Close" animation takes, s
  engine::Routine Close();

  bool _isOpened = false;
  bool _isClosing = false;
};

}  // namespace game
