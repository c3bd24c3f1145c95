// Shown while the race stands still: sound, vibration, and where to go. Its buttons know their ways
// by themselves (ui/state_buttons.h).
#pragma once
#include "ui/window_base.h"

namespace presentation {
class IFeedbackService;
class ISettingsService;
}  // namespace presentation

namespace garage_ui {

class PauseWindow : public ui::WindowBase {
 public:
  // Set by the template.
  engine::Ref<engine::Toggle> toggleVolume, toggleVibration;

  void Constructor(presentation::ISettingsService& settings,
                   presentation::IFeedbackService& feedback);

 protected:
  void Initialize() override;
  void CleanUp() override;

 private:
  void ShowSwitches();
  void OnVolumeChanged(bool isOn);
  void OnVibrationChanged(bool isOn);

  presentation::ISettingsService* _settingsService = nullptr;
  presentation::IFeedbackService* _feedbackService = nullptr;
};

}  // namespace garage_ui
