// A button at the bottom of the lobby or the shop, such as START or BUY. Only one of these buttons
// is shown at a time.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/button.h"

namespace game {

class GarageLowerMenuButton : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Button> button;

  /// Shows the button in front of the other buttons.
  virtual void Open() {
    object.MakeLast();
    object.SetActive(true);
  }
  virtual void Close() { object.SetActive(false); }
  bool IsOpened() const { return object.IsActiveItself(); }
};

}  // namespace game
