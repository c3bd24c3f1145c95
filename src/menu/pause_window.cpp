#include "menu/pause_window.h"

#include "sound/feedback_service.h"
#include "sound/settings_service.h"
#include "sound/sound_effect_service.h"

namespace game {

void PauseWindow::Constructor(SettingsService& settings, FeedbackService& feedback,
                              SoundEffectService& sounds) {
  _settingsService = &settings;
  _feedbackService = &feedback;
  _sounds = &sounds;
}

void PauseWindow::Initialize() {
  toggleVolume->Changed.Add(this, &PauseWindow::OnVolumeChanged);
  toggleVibration->Changed.Add(this, &PauseWindow::OnVibrationChanged);
  _settingsService->VolumeChanged.Add(this, &PauseWindow::ShowSwitches);
  _settingsService->VibrationChanged.Add(this, &PauseWindow::ShowSwitches);
  ShowSwitches();
}

void PauseWindow::ShowSwitches() {
  _feedbackService->Click();
  toggleVolume->Set(_settingsService->IsVolume());
  toggleVibration->Set(_settingsService->IsVibration());
}

void PauseWindow::OnVolumeChanged(bool isOn) {
  // Does nothing if the switch only moved because the setting was changed elsewhere.
  if (isOn == _settingsService->IsVolume()) return;
  isOn ? _settingsService->TurnOnVolume() : _settingsService->TurnOffVolume();
}
void PauseWindow::OnVibrationChanged(bool isOn) {
  if (isOn == _settingsService->IsVibration()) return;
  isOn ? _settingsService->TurnOnVibration() : _settingsService->TurnOffVibration();
}

void PauseWindow::Resume() {
  if (!_countingIn.IsRunning() && !IsClosing()) _countingIn = CountIn();
}

engine::Routine PauseWindow::CountIn() {
  menu->SetActive(false);
  Lighten();
  countdown->object.SetActive(true);
  for (int left = 3; left > 0; --left) {
    figure->text = std::to_string(left);
    figures.Play("Fall");
    _sounds->Click();
    co_await engine::RealSeconds(secondsEach);
  }
  figure->text = "";  // removes the countdown's number, because the race may show words there
  race->Act();
}

/// Shows the race again. Touches already reach it.
engine::Routine PauseWindow::Lighten() {
  constexpr float FadeTime = 0.15f;  // s
  dusk->touch = false;
  while (dusk->alpha > 0) {
    dusk->alpha = engine::MoveTowards(dusk->alpha, 0, engine::Time::RealDelta() / FadeTime);
    co_await engine::NextFrame();
  }
  dusk->object.SetActive(false);
}

}  // namespace game
