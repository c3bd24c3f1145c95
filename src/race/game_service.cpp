/*
 * Switches the player's control on and off. The flag is stored before listeners are told.
 */
#include "race/game_service.h"

namespace game {

void GameService::StartGame() {
  ChangeControlState(true);
}

void GameService::EndGame() {
  ChangeControlState(false);
}

void GameService::ChangeControlState(bool newState) {
  ControllAllowed = newState;
  ControlAllowChanged(newState);
}

}  // namespace game
