/*
 * Links two toggles to the settings in both directions. A tap changes the setting, the setting's
 * event runs Show, and Show sets both toggles. Each handler compares first, so a toggle that
 * merely follows the setting ends the circle there.
 */
#include "menu/setting_switches.h"

#include "sound/feedback_service.h"
#include "sound/settings_service.h"

namespace game {

void SettingSwitches::Constructor(SettingsService& settings, FeedbackService& feedback) {
  _settings = &settings;
  _feedback = &feedback;
}

void SettingSwitches::OnStart() {
  volume->Changed.Add(this, &SettingSwitches::OnVolumeChanged);
  vibration->Changed.Add(this, &SettingSwitches::OnVibrationChanged);
  _settings->VolumeChanged.Add(this, &SettingSwitches::Show);
  _settings->VibrationChanged.Add(this, &SettingSwitches::Show);
  // Brings the toggles in line at the start, before any event has come.
  Show();
}

void SettingSwitches::Show() {
  volume->Set(_settings->IsVolume());
  vibration->Set(_settings->IsVibration());
}

void SettingSwitches::OnVolumeChanged(bool isOn) {
  // Does nothing if the switch only moved because the setting was changed elsewhere.
  if (isOn == _settings->IsVolume()) return;
  isOn ? _settings->TurnOnVolume() : _settings->TurnOffVolume();
  _feedback->Click();
}
void SettingSwitches::OnVibrationChanged(bool isOn) {
  if (isOn == _settings->IsVibration()) return;
  isOn ? _settings->TurnOnVibration() : _settings->TurnOffVibration();
  _feedback->Click();
}

}  // namespace game
