// The ways out of a window of the race. Whoever leaves a race before its reward is paid gives it
// up.
#pragma once
#include "ui/window_base.h"

namespace core {
class GameStateMachine;
class IPersistenceProgressService;
class LevelStateMachine;
}  // namespace core
namespace economy {
class IRaceRewardService;
}
namespace flow {
class ILoadConductorService;
}

namespace garage_ui {

class RaceExits {
 public:
  RaceExits(core::GameStateMachine& game, core::LevelStateMachine& level,
            flow::ILoadConductorService& conductor, core::IPersistenceProgressService& progress,
            economy::IRaceRewardService& reward);

  /// Back to where the race was paused.
  void Resume();
  /// The same level anew.
  void Restart();
  /// The level that the player has to win next.
  void NextLevel();
  void ToLobby();
  /// On with the race, on a new bike.
  void Revive();

 private:
  core::GameStateMachine& _game;
  core::LevelStateMachine& _level;
  flow::ILoadConductorService& _conductor;
  core::IPersistenceProgressService& _progress;
  economy::IRaceRewardService& _reward;
};

/// A window whose buttons lead somewhere. The first one pressed counts: a second tap while the next
/// place loads goes nowhere.
class WindowWithExits : public ui::WindowBase {
 protected:
  using Way = void (RaceExits::*)();
  void Lead(engine::Ref<engine::Button> button, RaceExits& exits, Way way);
  void Leave(RaceExits& exits, Way way);

 private:
  bool _hasLeft = false;
};

}  // namespace garage_ui
