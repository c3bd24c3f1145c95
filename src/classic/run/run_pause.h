// The pause window of a run. Saves the progress when it opens, so that closing the program here
// loses nothing but an unfinished heist. MENU ends a heist, too, and asks first: see
// heist/safe_on_board.h.
#pragma once
#include "classic/run/run.h"
#include "menu/pause.h"

namespace classic {

template <game::WindowTypeId Window>
class RunPause : public game::LevelStates::PauseWith<Window> {
 public:
  using game::LevelStates::PauseWith<Window>::PauseWith;
  void Constructor(Run& run) { _run = &run; }

  void Enter() override {
    _run->Paused();
    game::LevelStates::PauseWith<Window>::Enter();
  }

 private:
  Run* _run = nullptr;
};

}  // namespace classic
