/*
 * Carries out the ways out of a race, and lets a window take only one of them. Lead ties a button
 * to a way, and Leave closes the window before it runs that way.
 */
#include "garage_ui/race_exits.h"

#include "core/persistence/i_persistence_progress_service.h"
#include "core/persistence/player_data.h"
#include "core/state_machine/game_state_machine.h"
#include "economy/race_reward_service.h"
#include "flow/load_conductor_service.h"
#include "flow/states.h"

namespace garage_ui {

RaceExits::RaceExits(core::GameStateMachine& game, core::LevelStateMachine& level,
                     flow::ILoadConductorService& conductor,
                     core::IPersistenceProgressService& progress,
                     economy::IRaceRewardService& reward)
    : _game(game), _level(level), _conductor(conductor), _progress(progress), _reward(reward) {}

void RaceExits::Resume() {
  _level.Back();
}

void RaceExits::Restart() {
  _reward.CleanUp();
  _conductor.Reload(_progress.Player().Progress.CurrentLevelId);
}

// Does not clear the reward, unlike Restart and ToLobby. EndGameWindow has collected it before it
// comes here.
void RaceExits::NextLevel() {
  _conductor.Load(_progress.Player().Progress.Level);
}

void RaceExits::ToLobby() {
  _reward.CleanUp();
  _game.Enter<flow::GameStates::LoadGarage>(_progress.Player().Progress.Level);
}

void RaceExits::Revive() {
  _level.Enter<flow::LevelStates::Revive>();
}

void WindowWithExits::Lead(engine::Ref<engine::Button> button, RaceExits& exits, Way way) {
  // The click keeps a reference to `exits`, which must therefore outlive the button's handler.
  if (button) button->Clicked.Add(this, [this, &exits, way] { Leave(exits, way); });
}

void WindowWithExits::Leave(RaceExits& exits, Way way) {
  // The first call reads false and goes on, later ones read true and return. The flag is set
  // before CloseWindow, so a call made during closing is stopped too.
  if (std::exchange(_hasLeft, true)) return;
  CloseWindow();
  (exits.*way)();
}

}  // namespace garage_ui
