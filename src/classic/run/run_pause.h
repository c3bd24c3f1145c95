// The pause of a run. Everything counted during the run is saved now, so closing the game here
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
