#include "menu/settings_window.h"

#include "sound/feedback_service.h"
#include "sound/settings_service.h"
#include "sound/sound_effect_service.h"

namespace game {

void SettingsWindow::Constructor(SettingsService& settings, FeedbackService& feedback,
                                 SoundEffectService& sounds) {
  _settings = &settings;
  _feedback = &feedback;
  _sounds = &sounds;
}

void SettingsWindow::Initialize() {
  RefreshPrivacyView();
  volume->Set(_settings->IsVolume());
  vibration->Set(_settings->IsVibration());
  volume->Changed.Add(this, &SettingsWindow::OnVolumeChanged);
  vibration->Changed.Add(this, &SettingsWindow::OnVibrationChanged);
  privacyButton->Clicked.Add(this, &SettingsWindow::RevokeConsent);
  closeButton->Clicked.Add(this, &SettingsWindow::Whoosh);
  _settings->VolumeChanged.Add(this, &SettingsWindow::RefreshVolumeView);
  _settings->VibrationChanged.Add(this, &SettingsWindow::RefreshVibrationView);
}

void SettingsWindow::RefreshPrivacyView() {
  privacyButton->object.SetActive(_settings->IsGdprApplicable());
}
void SettingsWindow::RefreshVolumeView() {
  _feedback->Click();
  volume->Set(_settings->IsVolume());
}
void SettingsWindow::RefreshVibrationView() {
  _feedback->Click();
  vibration->Set(_settings->IsVibration());
}

void SettingsWindow::OnVolumeChanged(bool isOn) {
  // Does nothing if the switch only moved because the setting was changed elsewhere.
  if (isOn == _settings->IsVolume()) return;
  isOn ? _settings->TurnOnVolume() : _settings->TurnOffVolume();
}
void SettingsWindow::OnVibrationChanged(bool isOn) {
  if (isOn == _settings->IsVibration()) return;
  isOn ? _settings->TurnOnVibration() : _settings->TurnOffVibration();
}

void SettingsWindow::RevokeConsent() {
  _settings->RevokeGdprConsent();
  privacyButton->object.SetActive(false);  // shows the player that it has worked
}

void SettingsWindow::Whoosh() {
  _sounds->Whoosh();
}

}  // namespace game
