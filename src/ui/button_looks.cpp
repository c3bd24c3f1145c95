/*
 * Eases a button between its usual look and its question. UIConfirmation() only sets flags, which
 * OnLateUpdate() turns into a look in each frame.
 */
#include "ui/button_looks.h"

#include "engine/device/input.h"

namespace game {

using engine::Button;

void UIButtonConfirmation::OnStart() {
  _default = {Get<engine::Rectangle>()->Width(), text->place.position.y, text->text};
}

void UIButtonConfirmation::UIConfirmation() {
  _isConfirmed = _isFirstClick = true;
}

void UIButtonConfirmation::OnLateUpdate() {
  constexpr float WidthSpeed = 30, TextSpeed = 60;
  const bool isTouched =
      std::ranges::count(_input->Touches(), true, &engine::Input::Touch::wasReleased) > 0;
  // A release anywhere cancels, even on the button, unless UIConfirmation() was called since the
  // last late update.
  if (isTouched && !_isFirstClick) _isConfirmed = false;
  _isFirstClick = false;

  const Look look =
      _isConfirmed ? Look{width_confirmed, text_pos_confirmed, text_confirmed} : _default;
  const float time = engine::Time::RealDelta();
  const auto button = Get<engine::Rectangle>();
  // At 60 frames per second, this covers 30/60, or half, of the remaining width per frame.
  button->SetWidth(engine::Lerp(button->Width(), look.width, time * WidthSpeed));
  float& textPosition = text->place.position.y;
  textPosition = engine::Lerp(textPosition, look.textPosition, time * TextSpeed);
  text->text = look.text;
}

}  // namespace game
