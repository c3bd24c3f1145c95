// The root of what is seen over a race. The states of a race switch its parts; everything else
// looks after itself.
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
  // Set by the template.
  engine::Ref<engine::Button> button;

  void Constructor(LevelStateMachine& machine, GameService& game);
  void Pause();

 protected:
  void OnStart() override { button->Clicked.Add(this, &PauseButton::Pause); }

 private:
  LevelStateMachine* _machine = nullptr;
  GameService* _game = nullptr;
};

/// For testers on a phone, who have no keys.
class DebugCameraButton : public engine::Component {
 public:
  // Set by the template.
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
  engine::Animation<"Open", "Away"> animator;
  engine::Animation<"Cut"> darkness;

  void Constructor(Race& race) { _race = &race; }
  /// Darkens the road for a moment, to hide that the player is suddenly somewhere else.
  void CutInTheDark() { darkness.Play("Cut"); }
  void HidePauseButton() { pauseButton->button->object.SetActive(false); }
  void ShowPauseButton() { pauseButton->button->object.SetActive(true); }
  void ShowGameCoinsViewer() { gameCoinsViewer->ActivateViewer(false); }
  /// Once there is money, it stays.
  void ShowGameCoinsBonusViewer() { gameCoinsViewer->ActivateViewer(true); }
  void ShowSkullViewer() { skullCounterViewer->object.SetActive(true); }
  void HideSkullViewer() { skullCounterViewer->object.SetActive(false); }

 protected:
  void OnStart() override;

 private:
  /// Who lies on the road reads no figures.
  void StepAside() { animator.SetBool("Away", true); }
  void ComeBack() { animator.SetBool("Away", false); }

  Race* _race = nullptr;
};

}  // namespace game
