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
  _race->FellOffRoad.Add(this, &GameHUD::CutInTheDark);
}

/// Shows the HUD while the player rides. At first it waits until the word GO and the result of the
/// start have gone, because they use the same place.
void GameHUD::OnUpdate() {
  const bool isThrown = _race->player && _race->player->Get<MotoDeath>()->IsDied();
  const bool isShown = !_race->duelHud && !isThrown && !_race->IsOver();
  animator.SetBool("Shown", isShown);
  pauseButton->button->object.SetActive(isShown);
}

void GameHUD::CutInTheDark(engine::Ref<engine::SceneObject> bike) {
  if (bike == _race->player) darkness.Play("Cut");
}

}  // namespace game
