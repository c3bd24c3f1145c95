#include "hud/game_hud.h"

#include "bike/moto_death.h"
#include "content/game_factory.h"
#include "core/game_state_machine.h"
#include "core/states.h"

namespace game {

void PauseButton::Pause() {
  using namespace LevelStates;
  switch (_mode) {
    case Mode::Regular:
      return void(_machine->Enter<LevelStates::Pause>());
    case Mode::WithoutGarage:
      return void(_machine->Enter<PauseWithoutGarage>());
    case Mode::Debug:
      return void(_machine->Enter<PauseDebug>());
  }
}

void GameHUD::OnStart() {
  animator.Play("Open");
  if (!_factory->Player) return;
  const auto death = _factory->Player->Get<MotoDeath>();
  death->Died.Add(this, &GameHUD::StepAside);
  death->Alive.Add(this, &GameHUD::ComeBack);
}

}  // namespace game
