// The base of every window: pause, results, offers. The window service opens windows by their type.
// Windows move in real time, because the game may be paused, and remove themselves when closed.
//
// Order of calls: the window is created, its opener sets fields, Initialize(), the player sees it,
// CloseWindow(), the "Close" animation, CleanUp().
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

/// True if something else lies over this screen and takes the touches, such as an ad or a question.
bool IsCovered(const engine::SceneObject& screen);

class WindowBase : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Button> closeButton;  // if empty, only code can close the window
  engine::Animation<"Open", "Close"> motion;

  /// Starts to close the window. Only the first call has an effect.
  void CloseWindow();
  bool IsOpened() const { return _isOpened; }
  bool IsClosing() const { return _isClosing; }
  bool IsCovered() const { return game::IsCovered(object); }

 protected:
  /// Called when the opener has set all fields, just before the window appears.
  virtual void Initialize() {}
  /// Called whenever the window is removed, also together with its scene.
  virtual void CleanUp() {}

  void OnStart() override;
  void OnDestroyed() override { CleanUp(); }

 private:
  static constexpr float CloseTime = 0.15f;  // s
  engine::Routine Close();

  bool _isOpened = false;
  bool _isClosing = false;
};

}  // namespace game
