// A button for actions that cannot be undone. It asks the player to confirm the action.
#pragma once
#include <string>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace engine {
class Input;
}

namespace game {

/// The first press makes the button wider and shows a question. A second press confirms. A press
/// elsewhere cancels.
class UIButtonConfirmation : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;
  std::string text_confirmed;
  float width_confirmed = 200;
  float text_pos_confirmed = 2;

  void Constructor(engine::Input& input) { _input = &input; }
  void UIConfirmation();
  /// True from the first press until the player presses elsewhere.
  bool IsConfirmed() const { return _isConfirmed; }

 protected:
  void OnStart() override;
  void OnLateUpdate() override;

 private:
  /// How the button looks before or after the first press.
  struct Look {
    float width = 0, textPosition = 0;
    std::string text;
  };

  engine::Input* _input = nullptr;
  Look _default;
  bool _isConfirmed = false;
  bool _isFirstClick = false;  // true in the frame of the first press, which must not cancel
};

}  // namespace game
