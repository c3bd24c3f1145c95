#include "ui/game_hud.h"

#include "core/state_machine/game_state_machine.h"
#include "flow/states.h"

namespace ui {

void PauseButton::Pause() {
  if (_mode == Mode::Regular)
    _machine->Enter<flow::LevelStates::Pause>();
  else
    _machine->Enter<flow::LevelStates::PauseWithoutGarage>();
}

}  // namespace ui
