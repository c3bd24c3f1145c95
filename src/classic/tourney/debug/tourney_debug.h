// For testers: points, other hours and other leagues for the daily tourney. Its page has a button
// for it in debug mode.
#pragma once
#include "classic/tourney/leagues.h"
#include "engine/async/task.h"
#include "engine/scene/scene.h"

namespace game {
class UtcDateProvider;
}

namespace classic {

class FakeRecordService;
class Tourney;
class TourneyPage;

class TourneyDebug final : public engine::Component {
 public:
  engine::Ref<TourneyPage> page;  // set by the template: it shows what has changed

  void Constructor(Tourney& tourney, game::UtcDateProvider& clock, FakeRecordService& fake);

  void Add100Points();
  void AddHour() { Shift(1); }
  void AddDay() { Shift(24); }
  void SubtractHour() { Shift(-1); }
  void LeagueUp() { Move(RankZone::Up); }
  void LeagueDown() { Move(RankZone::Down); }
  /// Two hundred made-up riders, without any board behind them.
  void ShowFakeBoard() { ShowFake().Forget(); }
  /// Today's board into the log, a rider a line.
  void PrintBoard() { Print().Forget(); }

 private:
  void Shift(int hours);
  void Move(RankZone zone);
  engine::Task<> ShowFake();
  engine::Task<> Print();

  Tourney* _tourney = nullptr;
  game::UtcDateProvider* _clock = nullptr;
  FakeRecordService* _fake = nullptr;
};

}  // namespace classic
