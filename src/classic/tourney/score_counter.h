// Shows the player's points in today's tourney, beside the cup of the league. After a race, it
// counts up to the new points.
#pragma once
#include <algorithm>

#include "classic/tourney/tourney.h"
#include "classic/widgets/currency_renderer.h"

namespace classic {

class TourneyAddScoreRenderer final : public CurrencyRenderer {
 public:
  engine::Ref<engine::Image> cup;  // cup of the player's league; set by the template

  void Constructor(game::legacy::UISound& sound, Tourney& tourney) {
    CurrencyRenderer::Constructor(sound);
    _tourney = &tourney;
  }
  void ShowEarned(int points) {
    cup->color = ColorOf(_tourney->PlayerLeague());
    const int all = _tourney->Score(), before = std::max(0, all - points);
    Show(before);
    Show(all, before);
  }

 private:
  Tourney* _tourney = nullptr;
};

}  // namespace classic
