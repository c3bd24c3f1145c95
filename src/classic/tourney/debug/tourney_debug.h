// Lets testers of the daily tourney add points, change the time and change the league. In debug
// mode, a button on the tourney's page opens these tools.
#pragma once
#include "classic/tourney/leagues.h"
#include "engine/async/task.h"
#include "engine/scene/scene.h"

namespace game {
class UtcDateProvider;
}

namespace classic {

class PlayerStats;
class Tourney;
class TourneyPage;

class TourneyDebug final : public engine::Component {
 public:
  engine::Ref<TourneyPage> page;  // set by the template; updated after every change

  void Constructor(Tourney& tourney, game::UtcDateProvider& clock, PlayerStats& player);

  void Add100Points();
  void AddHour() { Shift(1); }
  void AddDay() { Shift(24); }
  void SubtractHour() { Shift(-1); }
  void LeagueUp() { Move(RankZone::Up); }
  void LeagueDown() { Move(RankZone::Down); }
  /// Shows two hundred invented riders in place of the real board.
  void ShowFakeBoard();
  /// Writes today's board to the log, one rider per line.
  void PrintBoard() { Print().Forget(); }

 private:
  void Shift(int hours);
  void Move(RankZone zone);
  engine::Task<> Print();

  Tourney* _tourney = nullptr;
  game::UtcDateProvider* _clock = nullptr;
  PlayerStats* _player = nullptr;
};

}  // namespace classic
