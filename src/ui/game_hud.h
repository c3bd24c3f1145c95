// The root of what is seen over a race. The states of a race switch its parts; everything else
// looks after itself.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "ui/level_progress_presenter.h"
#include "ui/nitro_view.h"

namespace core {
class LevelStateMachine;
}

namespace ui {

/// Pauses the race, in the way that fits the level.
class PauseButton : public engine::Component {
 public:
  enum class Mode { Regular, WithoutGarage };

  // Set by the template.
  engine::Ref<engine::Button> button;

  void Constructor(core::LevelStateMachine& machine) { _machine = &machine; }
  void BecomeRegular() { _mode = Mode::Regular; }
  /// Before there is a lobby, the pause does not lead there.
  void BecomeNoGarageButton() { _mode = Mode::WithoutGarage; }
  void Pause();

 protected:
  void OnStart() override { button->Clicked.Add(this, &PauseButton::Pause); }

 private:
  core::LevelStateMachine* _machine = nullptr;
  Mode _mode = Mode::Regular;
};

class GameHUD : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<PauseButton> pauseButton;
  engine::Ref<NitroView> nitroView;
  engine::Ref<LevelProgressPresenter> progress;
  engine::Ref<engine::Text> levelLabel;
  engine::Animation<"Label"> motion;

  void HidePauseButton() { pauseButton->button->object.SetActive(false); }
  void ShowPauseButton() { pauseButton->button->object.SetActive(true); }
  /// Tells for a moment which level begins.
  void ShowLevel(std::string name);
};

}  // namespace ui
