// The pause window of a run. Saves the progress when it opens, so that closing the program here
// loses nothing.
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
