#include "finish/rival_wins_window.h"

#include "social/match_making_service.h"

namespace game {

void RivalWinsWindow::Initialize() {
  const auto& opponent = _matchMakingService->CurrentOpponent();
  label->text = opponent ? opponent->Name : "Computer";
}

}  // namespace game
