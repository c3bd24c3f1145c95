// Declares the states of levels and races. Include only this file to enter one of them.
// flow/load_conductor_service.cpp lists the states of each kind of level in the order in which they
// come. Other states are in crash/, finish/, menu/, start/ and flow/.
//
//   _levelMachine.Enter<game::LevelStates::Death>();
//   _gameMachine.Enter<game::GameStates::LoadGarage>(level);
#pragma once

namespace game::GameStates {

// States that load a level's scene. Enter them with the level's number.
class LoadGarage;
class LoadDrag;
class LoadDragDebug;
class LoadRaceBonus;
class LoadMetaSpace;
class LoadMetaPortal;
class LoadTapTutorial;
class LoadNitroTutorial;
class LoadDragTutorial;

// States that restart the loaded level. Enter them with the level's number.
class CleanUpLevelWithRace;
class CleanUpLevelWithDrag;
class CleanUpLevelWithRaceBonus;
class CleanUpLevelWithMetaSpace;
class CleanUpLevelWithMetaPortal;
class CleanUpLevelWithTapTutorial;
class CleanUpLevelWithNitroTutorial;
class CleanUpLevelWithDragTutorial;
class CleanUpLevelWithGarage;  // restarts the level, but opens the lobby before the race

class GameLoop;  // begins when a level has loaded, and lasts until the player leaves the level

}  // namespace game::GameStates

namespace game::LevelStates {

class Pause;
class PauseNoInternet;
class PauseDebug;  // a pause with tools for developers

/// Pass this when you enter the state Garage.
struct GarageConfiguration {
  int Level = 0;
  bool IsShowShop = true;  // if false, only prepares the level and does not open the lobby
};
class Garage;  // first state of a level: prepares it, and opens the lobby if IsShowShop is true

// States that start the duel before the race. Enter them with the level's number.
class DragRace;
class DragRaceTutorial;
class DragRaceWithNitroTutorAfter;
class DragRaceDebug;

// States that set up the race. Enter them with the level's number.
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

class RaceLoop;  // the running race
class Death;
class Revive;
class End;
class Idle;

}  // namespace game::LevelStates
