// Loads the scene of the selected level and then sets up the run. A restart uses the scene that is
// already loaded.
//
//   _jobs.RunLevel(_jobs.GetLevel());                     // choose the level
//   _gameMachine.Enter<LoadRun>(game::GuestLevel);        // load it
#pragma once
#include "core/state_machine.h"

namespace game {
class LevelLoader;
}  // namespace game

namespace classic {

class Guest;
class PlayedLevel;
class Run;

class LoadRun final : public game::IPayloadedState<int> {
 public:
  LoadRun(PlayedLevel& played, Guest& guest, Run& run, game::LevelLoader& loader)
      : _played(played), _guest(guest), _run(run), _loader(loader) {}

  void Enter(int level) override;

 private:
  PlayedLevel& _played;
  Guest& _guest;
  Run& _run;
  game::LevelLoader& _loader;
};

class RestartRun final : public game::IPayloadedState<int> {
 public:
  RestartRun(PlayedLevel& played, Guest& guest, Run& run, game::LevelLoader& loader)
      : _played(played), _guest(guest), _run(run), _loader(loader) {}

  void Enter(int level) override;

 private:
  PlayedLevel& _played;
  Guest& _guest;
  Run& _run;
  game::LevelLoader& _loader;
};

}  // namespace classic
