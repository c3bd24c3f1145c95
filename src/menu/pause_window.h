// Shown while the race stands still: sound, vibration, and where to go. Its buttons know their ways
// by themselves (ui/state_buttons.h).
#pragma once
#include "ui/window_base.h"

namespace game {

class IFeedbackService;
class ISettingsService;

class PauseWindow : public WindowBase {
 public:
  // Set by the template.
  engine::Ref<engine::Toggle> toggleVolume, toggleVibration;

  void Constructor(ISettingsService& settings, IFeedbackService& feedback);

 protected:
  void Initialize() override;
  void CleanUp() override;

 private:
  void ShowSwitches();
  void OnVolumeChanged(bool isOn);
  void OnVibrationChanged(bool isOn);

  ISettingsService* _settingsService = nullptr;
  IFeedbackService* _feedbackService = nullptr;
};

}  // namespace game
