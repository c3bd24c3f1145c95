#include "ui/button_looks.h"

#include "engine/device/input.h"

namespace game {

using engine::Button;

void ButtonColorSwaper::OnEnabled() {
  const auto button = Get<Button>();
  button->Pressed.Add(this, &ButtonColorSwaper::SetPressed);
  button->Released.Add(this, &ButtonColorSwaper::Release);
}
void ButtonColorSwaper::OnDisabled() {
  const auto button = Get<Button>();
  button->Pressed.Remove(this, &ButtonColorSwaper::SetPressed);
  button->Released.Remove(this, &ButtonColorSwaper::Release);
}

void ButtonColorSwaper::Take(const ColorPack& state) {
  _state = &state;
  Apply(state);
}
void ButtonColorSwaper::Apply(const ColorPack& colors) {
  text->color = colors.Text;
  background->color = colors.Background;
  outline->color = colors.Outline;
}

void UIBtnVisuals::OnUpdate() {
  const auto button = Get<Button>();
  if (disabled_for_beta_release) button->interactable = false;
  image->color = button->interactable ? btn_color_active : btn_color_pressed;
  text->color = button->interactable ? text_color_active : text_color_pressed;
}

void UIButtonConfirmation::OnStart() {
  _default = {Get<engine::Rectangle>()->Width(), text->place.position.y, text->text};
}

void UIButtonConfirmation::UIConfirmation() {
  _isConfirmed = _isFirstClick = true;
}

void UIButtonConfirmation::OnLateUpdate() {
  constexpr float WidthSpeed = 30, TextSpeed = 60;
  if (_input->WasReleased(engine::Key::Tap) && !_isFirstClick) _isConfirmed = false;
  _isFirstClick = false;

  const Look look =
      _isConfirmed ? Look{width_confirmed, text_pos_confirmed, text_confirmed} : _default;
  const float time = engine::Time::RealDelta();
  const auto button = Get<engine::Rectangle>();
  button->SetWidth(engine::Lerp(button->Width(), look.width, time * WidthSpeed));
  float& textPosition = text->place.position.y;
  textPosition = engine::Lerp(textPosition, look.textPosition, time * TextSpeed);
  text->text = look.text;
}

}  // namespace game
