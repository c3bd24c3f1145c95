// Opens the classic menu whenever the main game would open its lobby. For this, OpenMenu<Self>
// takes the place of `Self`, a state of the main game.
#pragma once
#include "core/state_machine.h"
#include "engine/async/task.h"

namespace game {
class ILoadingCurtain;
class IWindowService;
class LevelStateMachine;
class MusicService;
class RHDFlipper;
class Race;
class SceneLoader;
}  // namespace game

namespace classic {

class Guest;
class PlayedLevel;
class Run;

class MenuOpener {
 public:
  MenuOpener(Run& run, PlayedLevel& played, Guest& guest, game::Race& race,
             game::LevelStateMachine& levelMachine, game::SceneLoader& scenes,
             game::ILoadingCurtain& curtain, game::IWindowService& windows,
             game::MusicService& music, game::RHDFlipper& mirror)
      : _run(run),
        _played(played),
        _guest(guest),
        _race(race),
        _levelMachine(levelMachine),
        _scenes(scenes),
        _curtain(curtain),
        _windows(windows),
        _music(music),
        _mirror(mirror) {}

  engine::Task<> Open();

 private:
  Run& _run;
  PlayedLevel& _played;
  Guest& _guest;
  game::Race& _race;
  game::LevelStateMachine& _levelMachine;
  game::SceneLoader& _scenes;
  game::ILoadingCurtain& _curtain;
  game::IWindowService& _windows;
  game::MusicService& _music;
  game::RHDFlipper& _mirror;
};

template <class Self>
class OpenMenu final : public game::IPayloadedState<int> {
 public:
  explicit OpenMenu(MenuOpener& opener) : _opener(opener) {}
  void Enter(int) override { _opener.Open().Forget(); }

 private:
  MenuOpener& _opener;
};

}  // namespace classic
