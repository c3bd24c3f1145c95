/*
 * Ties both buttons to RaceExits through Lead, which skips a missing garage button.
 */
#include "garage_ui/lose_game_window.h"

#include "garage_ui/race_exits.h"

namespace garage_ui {

void LoseGameWindow::Initialize() {
  Lead(restartButton, *_exits, &RaceExits::Restart);
  Lead(garageButton, *_exits, &RaceExits::ToLobby);
}

}  // namespace garage_ui
