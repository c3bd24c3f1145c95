/*
 * Connects two buttons of the settings window: one withdraws consent and then hides itself, the
 * other adds a sound to closing.
 */
#include "menu/settings_window.h"

#include "sound/settings_service.h"
#include "sound/sound_effect_service.h"

namespace game {

void SettingsWindow::Constructor(SettingsService& settings, SoundEffectService& sounds) {
  _settings = &settings;
  _sounds = &sounds;
}

void SettingsWindow::Initialize() {
  // Decided when the window is set up. Afterwards, RevokeConsent hides the button.
  privacyButton->object.SetActive(_settings->IsGdprApplicable());
  privacyButton->Clicked.Add(this, &SettingsWindow::RevokeConsent);
  closeButton->Clicked.Add(this, &SettingsWindow::Whoosh);
}

void SettingsWindow::RevokeConsent() {
  _settings->RevokeGdprConsent();
  privacyButton->object.SetActive(false);  // shows the player that it has worked
}

void SettingsWindow::Whoosh() {
  _sounds->Whoosh();
}

}  // namespace game
