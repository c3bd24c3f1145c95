// The buttons that take turns at the foot of lobby and shop: start, buy, and what is still locked.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/button.h"

namespace game {

class GarageLowerMenuButton : public engine::Component {
 public:
  // --- set by the template, which leaves the object switched off
  engine::Ref<engine::Button> button;

  /// It lies above the others then.
  virtual void Open() {
    object.MakeLast();
    object.SetActive(true);
  }
  virtual void Close() { object.SetActive(false); }
  bool IsOpened() const { return object.IsActiveItself(); }
};

}  // namespace game
