// Checks whether the player is playing. A run without any touch earns nothing. Closing the program
// during a run counts as leaving the run.
#pragma once
#include "bike/finger.h"
#include "classic/run/i_run_part.h"
#include "classic/run/run.h"
#include "engine/scene/scene.h"
#include "race/game_service.h"

namespace classic {

class PlayerPresence final : public engine::Component, public IRunPart {
 public:
  void Constructor(Run& run, game::Finger& finger, game::GameService& game) {
    _run = &run;
    _finger = &finger;
    _game = &game;
  }

 protected:
  /// Notices the first touch of the run. Ignores touches before the start, because a finger may
  /// still rest on a button.
  void OnUpdate() override {
    const bool rides = _finger->IsHeld() || _finger->Drag() != 0;
    _run->isRidden |= rides && _game->ControllAllowed;
  }
  void OnAppQuit() override { _run->Leave(); }

 private:
  Run* _run = nullptr;
  game::Finger* _finger = nullptr;
  game::GameService* _game = nullptr;
};

}  // namespace classic
