#include "menu/pause_window.h"

#include "sound/feedback_service.h"
#include "sound/settings_service.h"

namespace game {

void PauseWindow::Constructor(ISettingsService& settings, IFeedbackService& feedback) {
  _settingsService = &settings;
  _feedbackService = &feedback;
}

void PauseWindow::Initialize() {
  toggleVolume->Changed.Add(this, &PauseWindow::OnVolumeChanged);
  toggleVibration->Changed.Add(this, &PauseWindow::OnVibrationChanged);
  _settingsService->VolumeChanged.Add(this, &PauseWindow::ShowSwitches);
  _settingsService->VibrationChanged.Add(this, &PauseWindow::ShowSwitches);
  ShowSwitches();
}

void PauseWindow::CleanUp() {
  _settingsService->VolumeChanged.RemoveAll(this);
  _settingsService->VibrationChanged.RemoveAll(this);
}

void PauseWindow::ShowSwitches() {
  _feedbackService->Click();
  toggleVolume->Set(_settingsService->IsVolume());
  toggleVibration->Set(_settingsService->IsVibration());
}

void PauseWindow::OnVolumeChanged(bool isOn) {
  if (isOn == _settingsService->IsVolume()) return;  // it only shows what was changed elsewhere
  isOn ? _settingsService->TurnOnVolume() : _settingsService->TurnOffVolume();
}
void PauseWindow::OnVibrationChanged(bool isOn) {
  if (isOn == _settingsService->IsVibration()) return;
  isOn ? _settingsService->TurnOnVibration() : _settingsService->TurnOffVibration();
}

}  // namespace game
