// The states that lead through levels and races, by name: enough to enter one. Most are rows of
// flow/install.cpp, which says what each kind of level loads and how it begins; those with steps of
// their own lie with their subject: crash/, finish/, menu/, start/, and flow/ for the rest.
//
//   _levelMachine.Enter<game::LevelStates::Death>();
//   _gameMachine.Enter<game::GameStates::LoadGarage>(level);
#pragma once

namespace game::GameStates {

// Load a level's scene; entered with its number.
class LoadGarage;
class LoadDrag;
class LoadDragDebug;
class LoadRaceBonus;
class LoadMetaSpace;
class LoadMetaPortal;
class LoadTapTutorial;
class LoadNitroTutorial;
class LoadDragTutorial;

// Begin the loaded level anew in its place; entered with its number.
class CleanUpLevelWithRace;
class CleanUpLevelWithDrag;
class CleanUpLevelWithRaceBonus;
class CleanUpLevelWithMetaSpace;
class CleanUpLevelWithMetaPortal;
class CleanUpLevelWithTapTutorial;
class CleanUpLevelWithNitroTutorial;
class CleanUpLevelWithDragTutorial;
class CleanUpLevelWithGarage;  // the lobby opens there

class GameLoop;  // a level is loaded, its own states have the word

}  // namespace game::GameStates

namespace game::LevelStates {

class Pause;
class PauseNoInternet;
class PauseDebug;  // for developers

/// How the lobby is entered.
struct GarageConfiguration {
  int Level = 0;
  bool IsShowShop = true;  // the lobby, not only what every race needs
};
class Garage;  // the lobby

// The duel before the start; entered with the level's number.
class DragRace;
class DragRaceTutorial;
class DragRaceWithNitroTutorAfter;
class DragRaceDebug;

// Set up the race; entered with the level's number.
class LoadRace;
class LoadRaceSkipDrag;
class LoadRaceTapTutorial;
class LoadRaceTapTutorialWithCameraTransition;
class LoadRaceNitroTutorial;
class LoadRaceDragTutorial;
class LoadRaceDebug;
class LoadRaceBonus;
class LoadMetaSpace;
class LoadMetaPortal;

class RaceLoop;  // the race itself; entered with its streams of traffic
class Death;
class Revive;
class End;
class Idle;

}  // namespace game::LevelStates
