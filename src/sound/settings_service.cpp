/*
 * Keeps the sound settings in the player's progress and applies them to the services that make
 * sound or vibrate. A setter writes the value, saves it and raises an event. SettingsMediator
 * listens to these events and reads the value back through SettingsService.
 */
#include "sound/settings_service.h"

#include "engine/sdk/publisher_sdk.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "sound/music_service.h"
#include "sound/sound_effect_service.h"
#include "sound/vibration_service.h"
#include "sound/volume_service.h"

namespace game {

bool SettingsService::IsVolume() const {
  return _progress.Player().Settings.IsVolume;
}
bool SettingsService::IsMusic() const {
  return _progress.Player().Settings.IsMusic;
}
bool SettingsService::IsVibration() const {
  return _progress.Player().Settings.IsVibration;
}

void SettingsService::SetVolume(bool isOn) {
  // Must come before the event, because the mediator's handler reads the setting from the
  // progress.
  _progress.Player().Settings.IsVolume = isOn;
  _saving.SaveProgress();
  VolumeChanged();
}
void SettingsService::SetVibration(bool isOn) {
  _progress.Player().Settings.IsVibration = isOn;
  _saving.SaveProgress();
  VibrationChanged();
}

bool SettingsService::IsGdprApplicable() const {
  // While the SDK has no answer yet, the law counts as not applicable.
  return _sdk.IsPrivacyLawApplicable().value_or(false);
}
void SettingsService::RevokeGdprConsent() {
  _sdk.RevokePrivacyConsent();
}

// --- applying the settings

void SettingsMediator::Initialize() {
  // The settings are part of the progress, so nothing is applied before it has loaded.
  _progress.Loaded.Add(this, &SettingsMediator::StartWatch);
}

void SettingsMediator::StartWatch() {
  _settings.VibrationChanged.Add(this, &SettingsMediator::RefreshVibration);
  _settings.VolumeChanged.Add(this, &SettingsMediator::RefreshSound);
  // The events only report later changes, so the loaded values are applied once here. For music
  // this is the only time, as it has no event.
  RefreshVibration();
  RefreshSound();
  RefreshMusic();
}

void SettingsMediator::RefreshVibration() {
  if (_settings.IsVibration())
    _vibration.TurnOn();
  else
    _vibration.TurnOff();
}

void SettingsMediator::RefreshSound() {
  if (_settings.IsVolume()) {
    _soundEffects.TurnOn();
    _volume.TurnOn();
  } else {
    _soundEffects.TurnOff();
    _volume.TurnOff();
  }
}

void SettingsMediator::RefreshMusic() {
  if (_settings.IsMusic())
    _music.Unmute();
  else
    _music.Mute();
}

}  // namespace game
