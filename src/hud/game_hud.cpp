#include "hud/game_hud.h"

#include "bike/moto_death.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "race/game_service.h"
#include "race/race.h"

namespace game {

void PauseButton::Constructor(LevelStateMachine& machine, GameService& game) {
  _machine = &machine;
  _game = &game;
}

/// Pauses the race. Does nothing after a crash or after the finish.
void PauseButton::Pause() {
  if (_machine->IsIn<LevelStates::Death>() || _machine->IsIn<LevelStates::End>()) return;
  if (_game->IsDebug)
    _machine->Enter<LevelStates::PauseDebug>();
  else
    _machine->Enter<LevelStates::Pause>();
}

void DebugCameraButton::OnStart() {
  button->object.SetActive(_game->IsDebug);
  button->Clicked.Add(this, [this] { CameraTypeSwitched(); });
}

void GameHUD::OnStart() {
  animator.Play("Open");
  if (!_race->player) return;
  const auto death = _race->player->Get<MotoDeath>();
  death->Died.Add(this, &GameHUD::HideAfterCrash);
  death->Alive.Add(this, &GameHUD::ShowAfterRevive);
}

void GameHUD::HideAfterCrash() {
  animator.SetBool("Away", true);
  HidePauseButton();
}
void GameHUD::ShowAfterRevive() {
  animator.SetBool("Away", false);
  ShowPauseButton();
}

}  // namespace game
