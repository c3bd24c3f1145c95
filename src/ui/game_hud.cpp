/*
 * Sends the race into the pause state that fits the button's mode, and connects the HUD to the
 * player's death and return.
 */
#include "ui/game_hud.h"

#include "bike/moto_death.h"
#include "core/factory/game_factory.h"
#include "core/state_machine/game_state_machine.h"
#include "flow/states.h"

namespace ui {

void PauseButton::Pause() {
  if (_mode == Mode::Regular)
    _machine->Enter<flow::LevelStates::Pause>();
  else
    _machine->Enter<flow::LevelStates::PauseWithoutGarage>();
}

void GameHUD::OnStart() {
  animator.Play("Open");
  // Without a player there is no MotoDeath to listen to.
  if (!_factory->Player) return;
  const auto death = _factory->Player->Get<bike::MotoDeath>();
  death->Died.Add(this, &GameHUD::StepAside);
  death->Alive.Add(this, &GameHUD::ComeBack);
}

}  // namespace ui
