/*
 * Shows the current opponent's name, or "Computer" if there is none, and reports OthersWanted
 * before closing the window.
 */
#include "finish/rival_wins_window.h"

#include "social/match_making_service.h"

namespace game {

void RivalWinsWindow::Initialize() {
  const auto& opponent = _matchMakingService->CurrentOpponent();
  if (opponent)
    label->text = opponent->Name;
  else
    label->Say("Computer");
  othersButton->Clicked.Add(this, [this] {
    OthersWanted();
    CloseWindow();
  });
}

}  // namespace game
