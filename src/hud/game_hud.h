// All buttons, counters and hints on the screen during a race. The states of a level switch them on
// and off.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "hud/game_coins_viewer.h"
#include "hud/level_progress_presenter.h"
#include "hud/nitro_view.h"
#include "hud/race_hints.h"
#include "hud/race_signs.h"

namespace game {

class GameService;
class LevelStateMachine;

class PauseButton : public engine::Component {
 public:
  // The button that pauses the race. The template sets it.
  engine::Ref<engine::Button> button;

  void Constructor(LevelStateMachine& machine, GameService& game);
  void Pause();

 protected:
  void OnStart() override { button->Clicked.Add(this, &PauseButton::Pause); }

 private:
  LevelStateMachine* _machine = nullptr;
  GameService* _game = nullptr;
};

/// Switches to the next camera, for testers whose phone has no keys.
class DebugCameraButton : public engine::Component {
 public:
  // The button that switches to the next camera. The template sets it.
  engine::Ref<engine::Button> button;

  engine::Event<> CameraTypeSwitched;

  void Constructor(GameService& game) { _game = &game; }

 protected:
  void OnStart() override;

 private:
  GameService* _game = nullptr;
};

class GameHUD : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<PauseButton> pauseButton;
  engine::Ref<DebugCameraButton> debugCameraButton;
  engine::Ref<GameCoinsViewer> gameCoinsViewer;
  engine::Ref<SkullCounterView> skullCounterViewer;
  engine::Ref<ShieldViewer> shieldViewer;
  engine::Ref<NitroView> nitroView;
  engine::Ref<LevelProgressPresenter> progress;
  engine::Ref<SwipeHint> swipeHint;
  engine::Ref<TapHint> tapHint;
  engine::Ref<NitroHint> nitroHint;
  engine::Ref<BlowHint> blowHint;
  engine::Ref<Watermark> watermark;
  engine::Animation<"Shown"> animator;
  engine::Animation<"Cut"> darkness;

  void Constructor(Race& race) { _race = &race; }
  void ShowGameCoinsViewer() { gameCoinsViewer->ActivateViewer(false); }
  /// Shows the coins during the whole race. Used on bonus levels.
  void ShowGameCoinsBonusViewer() { gameCoinsViewer->ActivateViewer(true); }
  void ShowSkullViewer() { skullCounterViewer->object.SetActive(true); }
  void HideSkullViewer() { skullCounterViewer->object.SetActive(false); }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  /// Darkens the screen for the moment in which the player is moved back onto the road.
  void CutInTheDark(engine::Ref<engine::SceneObject> bike);

  Race* _race = nullptr;
};

}  // namespace game
