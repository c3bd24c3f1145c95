// Loads the scene of the selected level and then sets up the run. A restart uses the scene that is
// already loaded.
//
//   _jobs.RunLevel(_jobs.GetLevel());                     // choose the level
//   _gameMachine.Enter<LoadRun>(game::GuestLevel);        // load it
#pragma once
#include "core/state_machine.h"
#include "engine/async/task.h"

namespace game {
class GameStateMachine;
class ILoadingCurtain;
class LevelLoader;
class LevelRestarter;
class LevelStateMachine;
}  // namespace game

namespace classic {

class Guest;
class PlayedLevel;
class Run;

class LoadRun final : public game::IPayloadedState<int> {
 public:
  LoadRun(PlayedLevel& played, Guest& guest, Run& run, game::LevelLoader& loader,
          game::GameStateMachine& machine, game::ILoadingCurtain& curtain)
      : _played(played),
        _guest(guest),
        _run(run),
        _loader(loader),
        _machine(machine),
        _curtain(curtain) {}

  void Enter(int level) override;

 private:
  PlayedLevel& _played;
  Guest& _guest;
  Run& _run;
  game::LevelLoader& _loader;
  game::GameStateMachine& _machine;
  game::ILoadingCurtain& _curtain;
};

class RestartRun final : public game::IPayloadedState<int> {
 public:
  RestartRun(PlayedLevel& played, Guest& guest, Run& run, game::LevelRestarter& restarter,
             game::GameStateMachine& machine, game::LevelStateMachine& levelMachine,
             game::ILoadingCurtain& curtain)
      : _played(played),
        _guest(guest),
        _run(run),
        _restarter(restarter),
        _machine(machine),
        _levelMachine(levelMachine),
        _curtain(curtain) {}

  void Enter(int level) override;

 private:
  engine::Task<> Restart(int level);

  PlayedLevel& _played;
  Guest& _guest;
  Run& _run;
  game::LevelRestarter& _restarter;
  game::GameStateMachine& _machine;
  game::LevelStateMachine& _levelMachine;
  game::ILoadingCurtain& _curtain;
};

}  // namespace classic
