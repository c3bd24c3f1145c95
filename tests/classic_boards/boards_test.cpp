/*
 * Checks the leaderboards with simulated riders, a clock that the test moves and a connection that
 * it can cut. Scores are reported to the remote platform, and boards come back as tasks that need
 * frames to finish, hence the calls of Await. Another Launch builds the services anew, which shows
 * what was saved. Further tests cover the activity zones of the riders, a board of invented riders
 * and the time that loading takes.
 */
#include <set>

#include "classic_boards/boards_player.h"

namespace classic {
namespace {

class Boards : public test::BoardsPlayer {
 protected:
  // Stays the board of the first day when a test moves the clock.
  const BoardId today = BoardOf(LeagueType::Silver, DayOf(utc.now));

  int Points(const RecordCollection& board) {
    int sum = 0;
    for (const auto& record : board.Top) sum += record.Score;
    return sum;
  }
};

TEST_F(Boards, are_full_of_named_riders_who_are_still_there_after_a_restart) {
  utc.Pass(10);
  boards->remote.ReportScore(today, 300);
  boards->remote.ReportScore(today, 200);
  const auto first = Await(boards->records.Load(today));
  ASSERT_TRUE(first && first->Player());
  EXPECT_EQ(first->Top.size(), 214u);
  EXPECT_EQ(first->Player()->Score, 300) << "the highest score counts";
  for (size_t i = 1; i < first->Top.size(); ++i) {
    EXPECT_EQ(first->Top[i].Rank, first->Top[i - 1].Rank + 1);
    EXPECT_LE(first->Top[i].Score, first->Top[i - 1].Score);
  }
  EXPECT_EQ(first->Top[0].Name, "Loading name...");
  // Gives the names time to arrive. If the restart lost them, placeholders would repeat and the
  // set below would hold fewer than 214 names.
  Await([&]() -> engine::Task<> { co_await engine::RealSeconds(3); }());
  Launch(true);
  const auto again = Await(boards->records.Load(today));
  std::set<std::string> names;
  for (const auto& record : again->Top) names.insert(record.Name);
  EXPECT_EQ(names.size(), 214u);
  EXPECT_EQ(again->Player()->Name, "Mira");
  EXPECT_EQ(Points(*again), Points(*first));

  const auto metres = [&] { return Await(boards->local.LoadScores({"Endless"})); };
  const int64_t best = metres()->front().Value;
  boards->local.BeginTourney(BoardOf(LeagueType::Silver, today.Day + 1));
  EXPECT_EQ(metres()->front().Value, best) << "only the tourney begins anew each day";
}

TEST_F(Boards, count_each_game_once_no_matter_how_often_they_are_opened) {
  const BoardId other = BoardOf(LeagueType::Silver, today.Day + 1);
  for (const BoardId& board : {today, other}) boards->remote.ReportScore(board, 1);
  social.minDelay = social.maxDelay = 0;
  // These 96 visits, a quarter of an hour apart, fill the 24 hours of the day.
  for (int i = 0; i < 96; ++i, utc.Pass(0.25)) Await(boards->records.Load(today));
  const float often = static_cast<float>(Points(*Await(boards->records.Load(today))));
  utc.Pass(24 * 40);
  EXPECT_EQ(Points(*Await(boards->records.Load(today))), often) << "the day of this board is over";
  const float once = static_cast<float>(Points(*Await(boards->records.Load(other))));
  // The other board is opened once, long after its day. If each visit played the games again, the
  // first sum would be far higher than this one.
  EXPECT_NEAR(often / once, 1, 0.15f);
}

TEST_F(Boards, can_have_riders_who_play_until_midnight) {
  // Changes the loaded asset, which the constructor of AndroidUserList reads and checks. A zone
  // may end at 24, but one from 24 to 18 is rejected.
  auto& zones = resources.Get<SimulatedRiders>("StaticData/Classic/SimulatedRiders").ActivityZones;
  zones = {{.StartHour = 18, .EndHour = 24, .Activity = 0.5f}};
  EXPECT_NO_THROW(AndroidUserList(resources, rivals));
  zones = {{.StartHour = 24, .EndHour = 18}};
  EXPECT_THROW(AndroidUserList(resources, rivals), engine::ContentError);
}

TEST_F(Boards, are_empty_without_a_connection_but_keep_new_scores) {
  Launch(false);
  boards->remote.ReportScore(today, 300);
  // Without a connection the result is empty, so callers must test it before use.
  EXPECT_FALSE(Await(boards->records.Load(today)));
  Launch(true);
  EXPECT_EQ(Await(boards->records.Load(today))->Player()->Score, 300);
}

TEST_F(Boards, of_invented_riders_put_the_player_where_the_points_belong) {
  EXPECT_GT(FakeBoard(now->stats)->Player()->Rank, 150) << "without points";
  now->stats.AddScore(1000);
  const auto board = FakeBoard(now->stats);
  EXPECT_EQ(board->Player()->Rank, 1);
  EXPECT_EQ(board->Player()->Name, "Mira");
  EXPECT_EQ(board->Top.size(), 201u);
}

TEST_F(Boards, load_as_quickly_after_a_year) {
  const BoardId endless{"Endless"};
  // Loads the leaderboards on five days in a row. Returns the shortest time that this took, s.
  const auto quickestDay = [&] {
    // Taking the shortest of five days keeps a single slow day, such as the first after a long
    // break, out of the comparison.
    double best = INFINITY;
    for (int day = 0; day < 5; ++day, utc.Pass(24)) {
      const engine::Stopwatch watch;
      for (const auto league : {LeagueType::Bronze, LeagueType::Silver, LeagueType::Gold})
        Await(boards->local.LoadScores(BoardOf(league, DayOf(utc.now) - 1)));
      Await(boards->local.LoadScores(endless));
      best = std::min(best, watch.Seconds());
      boards->local.BeginTourney({});
    }
    return best;
  };
  Await(boards->local.LoadScores(endless));
  const double atFirst = quickestDay();
  utc.Pass(24 * 365);
  const double afterYear = quickestDay();
  EXPECT_LT(afterYear, 10 * atFirst);
}

}  // namespace
}  // namespace classic
