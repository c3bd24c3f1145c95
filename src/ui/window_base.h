// Every window of the game: pause, results, offers. It is opened by its type through the window
// service, moves in real time, since the game may stand still, and removes itself when it closes.
//
// Its life: created -> whoever opened it sets fields on it -> Initialize -> open -> CloseWindow:
// the motion "Close" -> gone.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

/// Something lies over this screen that takes the touches: an advertisement, a question.
bool IsCovered(const engine::SceneObject& screen);

class WindowBase : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Button> closeButton;  // may be none: then only code closes it
  engine::Animation<"Open", "Close"> motion;

  /// Starts the way out. A second call changes nothing.
  void CloseWindow();
  bool IsOpened() const { return _isOpened; }
  bool IsClosing() const { return _isClosing; }
  bool IsCovered() const { return game::IsCovered(object); }

 protected:
  /// The opener has finished with it, and it is about to be seen.
  virtual void Initialize() {}
  /// However it goes: closed, cleaned up, or with its scene.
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
