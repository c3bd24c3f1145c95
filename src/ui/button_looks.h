// A button for what cannot be taken back: it asks whether it is meant.
#pragma once
#include <string>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace engine {
class Input;
}

namespace game {

/// The first press widens the button and asks; a press anywhere takes the question back.
class UIButtonConfirmation : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;
  std::string text_confirmed;
  float width_confirmed = 200;
  float text_pos_confirmed = 2;

  void Constructor(engine::Input& input) { _input = &input; }
  void UIConfirmation();
  /// It was asked, and not taken back.
  bool IsConfirmed() const { return _isConfirmed; }

 protected:
  void OnStart() override;
  void OnLateUpdate() override;

 private:
  /// What differs between the two states.
  struct Look {
    float width = 0, textPosition = 0;
    std::string text;
  };

  engine::Input* _input = nullptr;
  Look _default;
  bool _isConfirmed = false;
  bool _isFirstClick = false;  // the press that asked is not over yet
};

}  // namespace game
