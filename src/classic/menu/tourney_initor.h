// Opens the tourney's page after the reward for a finished day was paid. Checks for this regularly
// while the menu is open.
#pragma once
#include "classic/menu/menu_news.h"
#include "engine/async/routine.h"

namespace classic {

class PlayerStats;
class Rivals;
class Tourney;

class TourneyInitor final : public engine::Component, public IMenuNews {
 public:
  static constexpr float Pause = 5;  // time between two checks for a finished day, s

  void Constructor(Tourney& tourney, Rivals& rivals, PlayerStats& stats);
  engine::Task<> Tell() override;

 private:
  engine::Task<> ShowResult();
  engine::Routine Watch();

  Tourney* _tourney = nullptr;
  engine::Routine _watching;
};

}  // namespace classic
