/*
 * Subscribes each action to its button while the component is enabled, so that a click reaches the
 * Act() of the derived class. The actions here pass the click on to services whose pointers start
 * as null, so Constructor() must have run before the first click.
 */
#include "ui/button_actions.h"

#include "engine/sdk/publisher_sdk.h"
#include "engine/ui/button.h"
#include "sound/sound_effect_service.h"
#include "sound/vibration_service.h"
#include "ui/window_service.h"

namespace game {

using engine::Button;

void ButtonAction::OnEnabled() {
  // An object without a button is allowed; its action then gets no clicks from here.
  if (const auto button = Get<Button>()) button->Clicked.Add(this, &ButtonAction::Act);
}
void ButtonAction::OnDisabled() {
  if (const auto button = Get<Button>()) button->Clicked.Remove(this, &ButtonAction::Act);
}

// --- a sound

void PlaySoundButton::Constructor(SoundEffectService& sounds, VibrationService& vibration) {
  _soundService = &sounds;
  _vibrationService = &vibration;
}

void PlaySoundButton::Act() {
  switch (soundType) {
    case SoundType::Click:
      _soundService->Click();
      break;
    case SoundType::UpdateParam:
      _soundService->UpdateParam();
      break;
    case SoundType::Negative:
      _soundService->Negative();
      break;
  }
  switch (vibrationType) {
    case VibrationType::None:
      break;
    case VibrationType::Light:
      _vibrationService->Light();
      break;
    case VibrationType::Medium:
      _vibrationService->Medium();
      break;
    case VibrationType::Heavy:
      _vibrationService->Heavy();
      break;
  }
}

// --- a window

engine::Task<> OpenWindowButton::Open() {
  // Until the service has delivered the window, `_window` is still empty, so `_isOpening` has to
  // hold back a second click that would open another one.
  if (_isOpening || _window) co_return;
  _isOpening = true;
  const auto opening = _windowService->OpenWindow(windowTypeId);
  try {
    _window = co_await opening;
  } catch (...) {
    _isOpening = false;  // lets the player try again to open the window
    throw;
  }
  _isOpening = false;
}

void SupportButton::Act() {
  _sdk->OpenSupport();
}

}  // namespace game
