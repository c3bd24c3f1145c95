// The window of a paused race. It has switches for sound and vibration, and buttons to continue or
// leave (menu/state_buttons.h). Before the race continues, a countdown is shown over the race. It
// gives the player time to move the finger from the button to the road.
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
  std::vector<engine::Ref<engine::SceneObject>> menu;  // hidden during the countdown
  engine::Ref<engine::Rectangle> countdown;
  engine::Ref<engine::Text> figure;  // number of the countdown
  engine::Animation<"Fall"> figures;
  // Continues the race; only called by code, because it has no button of its own.
  engine::Ref<ChangeLevelStateButton> race;
  float secondsEach = 0.5f;  // time for each of the three numbers, s

  void Constructor(SettingsService& settings, FeedbackService& feedback,
                   SoundEffectService& sounds);

  /// Starts the countdown, then continues the race. Does nothing if the countdown is running.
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

/// Continues the paused race.
class ResumeButton final : public ButtonAction {
 public:
  void Act() override { GetInParents<PauseWindow>()->Resume(); }
};

}  // namespace game
