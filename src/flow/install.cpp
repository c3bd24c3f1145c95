#include "core/game_state_machine.h"
#include "engine/container/container.h"
#include "flow/bike_factory.h"
#include "flow/game_states/clean_up_level.h"
#include "flow/game_states/game_loop.h"
#include "flow/game_states/load_level.h"
#include "flow/level_restarter.h"
#include "flow/level_states/drag_race.h"
#include "flow/level_states/garage.h"
#include "flow/level_states/load_race.h"
#include "flow/level_states/race_loop.h"
#include "flow/race_beginning.h"
#include "flow/run_level_service.h"

namespace game {

namespace {

// The functions below list all kinds of levels, with the states that each kind goes through.

template <class State, class Race>
void AddLoading(GameStateFactory& states) {
  states.Substitute<State, GameStates::LoadInto<State, Race>>();
}

void AddLoadingStates(GameStateFactory& states) {
  using namespace GameStates;
  states.Substitute<LoadGarage, LoadLobby<LoadGarage>>();
  AddLoading<LoadDrag, LevelStates::DragRace>(states);
  AddLoading<LoadDragDebug, LevelStates::DragRaceDebug>(states);
  AddLoading<LoadDragTutorial, LevelStates::DragRaceTutorial>(states);
  AddLoading<LoadNitroTutorial, LevelStates::DragRaceWithNitroTutorAfter>(states);
  AddLoading<LoadTapTutorial, LevelStates::LoadRaceTapTutorial>(states);
  AddLoading<LoadRaceBonus, LevelStates::LoadRaceBonus>(states);
  AddLoading<LoadMetaSpace, LevelStates::LoadMetaSpace>(states);
  AddLoading<LoadMetaPortal, LevelStates::LoadMetaPortal>(states);
  states.Add<GameLoop>();
}

template <class State, class Race>
void AddRestart(GameStateFactory& states) {
  states.Substitute<State, GameStates::RestartInto<Race>>();
}

void AddRestarts(GameStateFactory& states) {
  using namespace GameStates;
  AddRestart<CleanUpLevelWithDrag, LevelStates::DragRace>(states);
  AddRestart<CleanUpLevelWithDragTutorial, LevelStates::DragRaceTutorial>(states);
  AddRestart<CleanUpLevelWithNitroTutorial, LevelStates::DragRaceWithNitroTutorAfter>(states);
  AddRestart<CleanUpLevelWithTapTutorial, LevelStates::LoadRaceTapTutorial>(states);
  AddRestart<CleanUpLevelWithRace, LevelStates::LoadRaceSkipDrag>(states);
  AddRestart<CleanUpLevelWithRaceBonus, LevelStates::LoadRaceBonus>(states);
  AddRestart<CleanUpLevelWithMetaSpace, LevelStates::LoadMetaSpace>(states);
  AddRestart<CleanUpLevelWithMetaPortal, LevelStates::LoadMetaPortal>(states);
  states.Substitute<CleanUpLevelWithGarage, OpenLobbyHere>();
}

template <class State, class Race, LevelStates::DuelKind Kind = LevelStates::DuelKind{}>
void AddDuel(LevelStateFactory& states) {
  states.Substitute<State, LevelStates::Duel<State, Race, Kind>>();
}
template <class State, RaceKind Kind = RaceKind{}>
void AddRace(LevelStateFactory& states) {
  states.Substitute<State, LevelStates::SetUp<State, Kind>>();
}

void AddRaceStates(LevelStateFactory& states) {
  using namespace LevelStates;
  AddDuel<DragRace, LoadRace>(states);
  AddDuel<DragRaceDebug, LoadRaceDebug, {.hasOpponents = false}>(states);
  AddDuel<DragRaceTutorial, LoadRaceDragTutorial, {.isTutorial = true}>(states);
  AddDuel<DragRaceWithNitroTutorAfter, LoadRaceNitroTutorial>(states);

  AddRace<LoadRace>(states);
  AddRace<LoadRaceDebug, {.hasOpponents = false, .isRecorded = false}>(states);
  AddRace<LoadRaceDragTutorial, {.hasNitro = false, .lesson = RaceLesson::Overtake}>(states);
  AddRace<LoadRaceNitroTutorial, {.isRecorded = false, .lesson = RaceLesson::Nitro}>(states);

  AddRace<LoadRaceSkipDrag, {.hasDuel = false}>(states);
  constexpr RaceKind Alone{.hasDuel = false, .hasOpponents = false, .isRecorded = false};
  AddRace<LoadRaceBonus, Alone>(states);
  AddRace<LoadMetaSpace, Alone>(states);
  AddRace<LoadMetaPortal, Alone>(states);
  constexpr RaceKind FirstRide{.hasDuel = false,
                               .hasOpponents = false,
                               .hasNitro = false,
                               .isRecorded = false,
                               .lesson = RaceLesson::Swipe};
  AddRace<LoadRaceTapTutorial, FirstRide>(states);
  AddRace<LoadRaceTapTutorialWithCameraTransition, FirstRide>(states);
}

}  // namespace

void InstallFlow(engine::Container& services) {
  services.Add<BikeFactory>();
  services.Add<LevelLoader>();
  services.Add<LevelRestarter>();
  services.Add<RunLevelService>();
  services.Add<RaceBeginning>();
  services.Add<LevelStates::DuelSetUp>();
  services.Add<LevelStates::RaceSetUp>();

  AddLoadingStates(services.Get<GameStateFactory>());
  AddRestarts(services.Get<GameStateFactory>());
  auto& levelStates = services.Get<LevelStateFactory>();
  AddRaceStates(levelStates);
  levelStates.Add<LevelStates::Garage>();
  levelStates.Add<LevelStates::Idle>();
  levelStates.Add<LevelStates::RaceLoop>();
}

}  // namespace game
