// Shown while the race stands still: sound, vibration, and where to go.
#pragma once
#include "garage_ui/race_exits.h"

namespace presentation {
class ISettingsService;
}

namespace garage_ui {

class PauseWindow : public WindowWithExits {
 public:
  // --- set by the template
  engine::Ref<engine::Toggle> volume, vibration;
  engine::Ref<engine::Button> resumeButton, restartButton, lobbyButton;  // the last may be none

  void Constructor(presentation::ISettingsService& settings, RaceExits& exits);

 protected:
  void Initialize() override;
  void CleanUp() override;

 private:
  void RefreshVolumeView();
  void RefreshVibrationView();
  void OnVolumeChanged(bool isOn);
  void OnVibrationChanged(bool isOn);

  presentation::ISettingsService* _settings = nullptr;
  RaceExits* _exits = nullptr;
};

}  // namespace garage_ui
