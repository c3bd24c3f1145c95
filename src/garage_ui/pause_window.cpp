/*
 * Connects the buttons to the ways out of the race, and keeps two switches and the settings in
 * step in both directions. A moved switch changes the settings, and changed settings set the
 * switch again.
 */
#include "garage_ui/pause_window.h"

#include "garage_ui/race_exits.h"
#include "presentation/settings_service.h"

namespace garage_ui {

void PauseWindow::Constructor(presentation::ISettingsService& settings, RaceExits& exits) {
  _settings = &settings;
  _exits = &exits;
}

void PauseWindow::Initialize() {
  Lead(resumeButton, *_exits, &RaceExits::Resume);
  Lead(restartButton, *_exits, &RaceExits::Restart);
  Lead(lobbyButton, *_exits, &RaceExits::ToLobby);
  RefreshVolumeView();
  RefreshVibrationView();
  volume->Changed.Add(this, &PauseWindow::OnVolumeChanged);
  vibration->Changed.Add(this, &PauseWindow::OnVibrationChanged);
  _settings->VolumeChanged.Add(this, &PauseWindow::RefreshVolumeView);
  _settings->VibrationChanged.Add(this, &PauseWindow::RefreshVibrationView);
}

// The settings are not part of this window, so their events must let go of it when it closes.
void PauseWindow::CleanUp() {
  _settings->VolumeChanged.RemoveAll(this);
  _settings->VibrationChanged.RemoveAll(this);
}

void PauseWindow::RefreshVolumeView() {
  volume->Set(_settings->IsVolume());
}
void PauseWindow::RefreshVibrationView() {
  vibration->Set(_settings->IsVibration());
}

void PauseWindow::OnVolumeChanged(bool isOn) {
  // Ends the circle between switch and settings. If the settings turn the volume off and the
  // switch then reports false, both values match and nothing more happens.
  if (isOn == _settings->IsVolume()) return;
  isOn ? _settings->TurnOnVolume() : _settings->TurnOffVolume();
}

void PauseWindow::OnVibrationChanged(bool isOn) {
  if (isOn == _settings->IsVibration()) return;
  isOn ? _settings->TurnOnVibration() : _settings->TurnOffVibration();
}

}  // namespace garage_ui
