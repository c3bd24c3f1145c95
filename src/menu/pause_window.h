// Shown while the race stands still: sound, vibration, and where to go. Its buttons know their ways
// by themselves (menu/state_buttons.h). Before the race goes on it is seen again and counted in:
// the finger has to get from the button to the road.
#pragma once
#include "menu/state_buttons.h"
#include "ui/window_base.h"

namespace game {

class FeedbackService;
class SettingsService;
class SoundEffectService;

class PauseWindow : public WindowBase {
 public:
  // --- set by the template
  engine::Ref<engine::Toggle> toggleVolume, toggleVibration;
  std::vector<engine::Ref<engine::SceneObject>> menu;  // lies over the race
  engine::Ref<engine::Rectangle> countdown;
  engine::Ref<engine::Text> figure;  // in it
  engine::Animation<"Fall"> figures;
  engine::Ref<ChangeLevelStateButton> race;  // on an object without a button
  float secondsEach = 0.5f;                  // of the three figures

  void Constructor(SettingsService& settings, FeedbackService& feedback,
                   SoundEffectService& sounds);

  /// A second call changes nothing.
  void Resume();

 protected:
  void Initialize() override;

 private:
  void ShowSwitches();
  void OnVolumeChanged(bool isOn);
  void OnVibrationChanged(bool isOn);
  engine::Routine CountIn();

  SettingsService* _settingsService = nullptr;
  FeedbackService* _feedbackService = nullptr;
  SoundEffectService* _sounds = nullptr;
  engine::Routine _countingIn;
};

/// Back into the race around whose pause it lies.
class ResumeButton final : public ButtonAction {
 public:
  void Act() override { GetInParents<PauseWindow>()->Resume(); }
};

}  // namespace game
