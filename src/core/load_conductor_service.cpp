/*
 * Starts, restarts or continues a level by entering the state that fits the level's type. The
 * three public methods look up the level's row in one table, and each calls a different function
 * pointer from it. Load and Reload switch the game's state machine, while LoadStateAfterGarage
 * switches the level's.
 */
#include "core/load_conductor_service.h"

#include <fmt/format.h>

#include "core/game_state_machine.h"
#include "core/states.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"

namespace game {

namespace {

// Wraps the template call in a plain function, so that the table can store a state type as a
// function pointer.
template <class State>
void EnterGame(GameStateMachine& machine, int level) {
  machine.Enter<State>(level);
}
template <class State>
void EnterLevel(LevelStateMachine& machine, int level) {
  machine.Enter<State>(level);
}

}  // namespace

struct LoadConductorService::Way {
  LevelTypeId type;
  void (*load)(GameStateMachine&, int level);
  void (*reload)(GameStateMachine&, int level);
  void (*afterGarage)(LevelStateMachine&, int level);
};

const LoadConductorService::Way& LoadConductorService::WayOf(int level) const {
  using enum LevelTypeId;
  // A level type needs a row here, or all three public methods throw for its levels.
  static constexpr Way Ways[] = {
      {TapTutorial, EnterGame<GameStates::LoadTapTutorial>,
       EnterGame<GameStates::CleanUpLevelWithTapTutorial>,
       EnterLevel<LevelStates::LoadRaceTapTutorialWithCameraTransition>},
      {NitroTutorial, EnterGame<GameStates::LoadNitroTutorial>,
       EnterGame<GameStates::CleanUpLevelWithNitroTutorial>,
       EnterLevel<LevelStates::DragRaceWithNitroTutorAfter>},
      {DragTutorial, EnterGame<GameStates::LoadDragTutorial>,
       EnterGame<GameStates::CleanUpLevelWithDragTutorial>,
       EnterLevel<LevelStates::DragRaceTutorial>},
      {Standard, EnterGame<GameStates::LoadDrag>, EnterGame<GameStates::CleanUpLevelWithDrag>,
       EnterLevel<LevelStates::DragRace>},
      {Bonus, EnterGame<GameStates::LoadRaceBonus>,
       EnterGame<GameStates::CleanUpLevelWithRaceBonus>, EnterLevel<LevelStates::LoadRaceBonus>},
      {MetaSpace, EnterGame<GameStates::LoadMetaSpace>,
       EnterGame<GameStates::CleanUpLevelWithMetaSpace>, EnterLevel<LevelStates::LoadMetaSpace>},
      {MetaPortal, EnterGame<GameStates::LoadMetaPortal>,
       EnterGame<GameStates::CleanUpLevelWithMetaPortal>, EnterLevel<LevelStates::LoadMetaPortal>},
  };
  const auto type = _levels.ForLevel(level).LevelTypeId;
  // For example, a Bonus level matches the fifth row, so Load enters LoadRaceBonus and Reload
  // enters CleanUpLevelWithRaceBonus.
  for (const Way& way : Ways)
    if (way.type == type) return way;
  // Thrown before any state is entered, so both machines stay as they were.
  throw std::out_of_range(fmt::format("level {} is of no kind that can be ridden", level));
}

void LoadConductorService::Load(int level) {
  WayOf(level).load(_gameMachine, level);
}
void LoadConductorService::Reload(int level) {
  WayOf(level).reload(_gameMachine, level);
}
void LoadConductorService::LoadStateAfterGarage(int level) {
  WayOf(level).afterGarage(_levelMachine, level);
}

}  // namespace game
