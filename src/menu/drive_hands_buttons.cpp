/*
 * Lets the player switch the side of the road and marks the chosen button. A choice takes effect
 * in the mirror at once, while the level is loaded again only when the settings close.
 */
#include "menu/drive_hands_buttons.h"

#include "core/game_state_machine.h"
#include "core/states.h"
#include "menu/lit_choice.h"
#include "race/race.h"
#include "road/rhd_flipper.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void DriveHandsButtons::Constructor(RHDFlipper& mirror, const Race& race,
                                    PersistenceProgressService& progress,
                                    GameStateMachine& machine) {
  _mirror = &mirror;
  _race = &race;
  _progress = &progress;
  _machine = &machine;
}

void DriveHandsButtons::OnStart() {
  // Returns before subscribing, so a hidden row also never reacts to the close button.
  if (!_mirror->IsEnableFeature() || _race->player) return object.SetActive(false);
  _wasLeft = _mirror->DrivesOnLeft();
  leftButton->Clicked.Add(this, [this] { Choose(true); });
  rightButton->Clicked.Add(this, [this] { Choose(false); });
  closeButton->Clicked.Add(this, &DriveHandsButtons::LoadAnew);
  Show();
}

void DriveHandsButtons::Choose(bool isLeft) {
  _mirror->DriveOnLeft(isLeft);
  Show();
}

void DriveHandsButtons::Show() {
  const bool isLeft = _mirror->DrivesOnLeft();
  ShowChosen(*leftButton, isLeft);
  ShowChosen(*rightButton, !isLeft);
}

void DriveHandsButtons::LoadAnew() {
  // Compares with the side at the start, so switching to the other side and back loads nothing.
  if (_mirror->DrivesOnLeft() == _wasLeft) return;
  _machine->Enter<GameStates::LoadGarage>(_progress->Player().Progress.CurrentLevelId);
}

}  // namespace game
