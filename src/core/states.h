// Declares the states of levels and races. Include only this file to enter one of them.
// flow/install.cpp defines most states: what each kind of level loads, and how it starts. Other
// states are in crash/, finish/, menu/, start/ and flow/.
//
//   _levelMachine.Enter<game::LevelStates::Death>();
//   _gameMachine.Enter<game::GameStates::LoadGarage>(level);
#pragma once

namespace game::GameStates {

// States that load a level's scene. The value is the level's number.
class LoadGarage;
class LoadDrag;
class LoadDragDebug;
class LoadRaceBonus;
class LoadMetaSpace;
class LoadMetaPortal;
class LoadTapTutorial;
class LoadNitroTutorial;
class LoadDragTutorial;

// States that restart the loaded level. The value is the level's number.
class CleanUpLevelWithRace;
class CleanUpLevelWithDrag;
class CleanUpLevelWithRaceBonus;
class CleanUpLevelWithMetaSpace;
class CleanUpLevelWithMetaPortal;
class CleanUpLevelWithTapTutorial;
class CleanUpLevelWithNitroTutorial;
class CleanUpLevelWithDragTutorial;
class CleanUpLevelWithGarage;  // opens the lobby

class GameLoop;  // the state while a level is loaded

}  // namespace game::GameStates

namespace game::LevelStates {

class Pause;
class PauseNoInternet;
class PauseDebug;  // for developers

/// Value for entering Garage.
struct GarageConfiguration {
  int Level = 0;
  bool IsShowShop = true;  // true to open the lobby, false to only prepare the level
};
class Garage;  // the lobby

// Start the duel before the race. The value is the level's number.
class DragRace;
class DragRaceTutorial;
class DragRaceWithNitroTutorAfter;
class DragRaceDebug;

// Set up the race. The value is the level's number.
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

class RaceLoop;  // the running race; its value is the list of traffic streams
class Death;
class Revive;
class End;
class Idle;

}  // namespace game::LevelStates
