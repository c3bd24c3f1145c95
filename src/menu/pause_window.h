// The window of a paused race. It has buttons to continue or to leave (see state_buttons.h), and
// switches (see setting_switches.h). Before the race continues, the window counts down from three,
// so that the player has time to put a finger on the road.
#pragma once
#include "menu/state_buttons.h"
#include "ui/window_base.h"

namespace game {

class SoundEffectService;

class PauseWindow : public WindowBase {
 public:
  // --- set by the template
  engine::Ref<engine::SceneObject> menu;  // hidden during the countdown
  engine::Ref<engine::Rectangle> dusk;    // darkens the race behind the menu
  engine::Ref<engine::Rectangle> countdown;
  engine::Ref<engine::Text> figure;  // shows the number of the countdown
  engine::Animation<"Fall"> figures;
  // Continues the race. The window itself calls this after the countdown, so no visible button is
  // needed.
  engine::Ref<ChangeLevelStateButton> race;
  float secondsEach = 0.5f;  // time for each of the three numbers, s

  void Constructor(SoundEffectService& sounds) { _sounds = &sounds; }

  /// Counts down and then continues the race. Does nothing if the countdown is already running.
  void Resume();

 private:
  engine::Routine CountIn();
  engine::Routine Lighten();

  SoundEffectService* _sounds = nullptr;
  engine::Routine _countingIn;
};

/// Starts the countdown of the pause window.
class ResumeButton final : public ButtonAction {
 public:
  void Act() override { GetInParents<PauseWindow>()->Resume(); }
};

}  // namespace game
