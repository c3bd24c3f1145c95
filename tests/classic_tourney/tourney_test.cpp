/*
 * Plays whole days of the tourney on a clock that the tests move by hand, and checks points,
 * results, leagues and pay. A day runs through adding points, passing midnight, launching again
 * and settling, after which a result can be read and marked as seen. The tests share the clock,
 * the social platform and the saved game of the fixture, and what they expect after a launch must
 * have survived in that saved game.
 */
#include <cmath>
#include <fstream>

#include "classic_boards/boards_player.h"
#include "data/firebase_parameters.h"
#include "support/folder.h"

namespace classic {
namespace {

class DailyTourney : public test::BoardsPlayer {
 protected:
  static constexpr int PointsOfWin = 100;  // points for a won race with fifty overtakes

  // Answers come without delay by default; tests of slow answers raise both limits themselves.
  DailyTourney() { social.minDelay = social.maxDelay = 0; }

  void Win(int races) {
    for (int i = 0; i < races; ++i) boards->tourney.AddScore(PointsOfWin);
  }
  /// Wins this many races at noon. Then starts the program again after midnight.
  void Ride(int wins) {
    // Expects the clock to stand at midnight and leaves it at the next one, so calls can follow
    // each other.
    utc.Pass(12);
    Win(wins);
    utc.Pass(12);
    Launch(true);
  }
  /// Opens the page of the tourney. Returns the result of the last day, if there is a new one.
  std::optional<TourneyResult> Return() {
    EXPECT_TRUE(Await(boards->tourney.Settle()));
    const TourneyResult* result = boards->tourney.Result();
    if (!result) return {};
    // Copied before it is marked as seen, because the pointer refers to the tourney's own data,
    // which ResultSeen may change.
    const TourneyResult seen = *result;
    boards->tourney.ResultSeen();
    return seen;
  }
  // Counts the boards in the stored text itself, so boards of past days that were left behind
  // would show.
  size_t Boards() {
    return engine::FromJson<LeaderboardStorage>(
               now->settings.GetText(AndroidLocalSocialPlatform::StorageKey), "boards")
        .Leaderboards.size();
  }
};

TEST_F(DailyTourney, moves_the_player_between_leagues_and_pays_each_day_once) {
  // On the page: "Finish in the top {UpRank} to move up", "in the top {DownRank - 1} or drop".
  for (const auto& [rank, zone] : {std::pair{leagues.UpRank(), RankZone::Up},
                                   {leagues.UpRank() + 1, RankZone::Stay},
                                   {leagues.DownRank() - 1, RankZone::Stay},
                                   {leagues.DownRank(), RankZone::Down}})
    EXPECT_EQ(leagues.ZoneOf(rank), zone) << rank;

  int gems = 0, tickets = now->stats.GoldCurrency();
  // A day without wins must give no result and leave the league alone. A failed ASSERT leaves only
  // this lambda, so the later calls still run.
  const auto rideFor = [&](int days, int wins, LeagueType end) {
    for (int day = 0; day < days; ++day) {
      Ride(wins);
      const auto result = Return();
      ASSERT_EQ(result.has_value(), wins > 0);
      if (result) {
        // A league changes by one step a day at most, so the climb from Bronze to Gold below needs
        // at least two days.
        EXPECT_LE(std::abs(int(result->NewLeague) - int(result->League)), 1);
        gems += result->Gems;
        tickets += result->Tickets;
      }
      EXPECT_FALSE(Return()) << "the result is shown once";
      EXPECT_EQ(now->stats.RegularCurrency(), gems);
      EXPECT_EQ(now->stats.GoldCurrency(), tickets);
      EXPECT_EQ(boards->tourney.Score(), 0);
      EXPECT_LE(Boards(), 1u);
    }
    EXPECT_EQ(boards->tourney.PlayerLeague(), end);
  };
  rideFor(4, 0, LeagueType::Bronze);
  rideFor(10, 11, LeagueType::Gold);
  rideFor(4, 0, LeagueType::Gold);
  rideFor(2, 5, LeagueType::Gold);  // with an average place, the player stays in the same league
  rideFor(8, 1, LeagueType::Bronze);
}

TEST_F(DailyTourney, shows_each_result_even_if_the_next_day_ends_first) {
  int shown = 0;
  // Both days are settled but neither result is marked as seen, so two results are waiting when
  // the second loop starts.
  for (int day = 0; day < 2; ++day) {
    Ride(11);
    EXPECT_TRUE(Await(boards->tourney.Settle()));
  }
  for (int day = 0; day < 2; ++day) {
    const auto result = Return();
    ASSERT_TRUE(result) << day;
    shown += result->Gems;
  }
  // The sum covers both days, so a lost result or a second payment would break the equality.
  EXPECT_EQ(shown, now->stats.RegularCurrency());
}

TEST_F(DailyTourney, shows_a_result_whose_league_was_damaged) {
  // The value 3 stands for a damaged league. It is saved before the launch so that loading has to
  // replace it with the player's present league.
  now->archive.Save(TourneyProgress{.Result = {.Rank = 1, .League = LeagueType(3)}});
  Launch(true);
  EXPECT_EQ(boards->tourney.Result()->League, boards->tourney.PlayerLeague());
}

TEST_F(DailyTourney, waits_for_a_connection_and_counts_new_points_for_the_next_day) {
  Win(11);
  utc.Pass(24);
  Launch(false);
  EXPECT_FALSE(Await(boards->tourney.Settle()));
  EXPECT_FALSE(Await(boards->tourney.Load()));
  // The day with 11 wins is still unsettled, so these points must not join its 1100. They add up
  // with the win a month later to 300.
  Win(2);
  utc.Pass(24 * 30);
  Launch(false);
  Win(1);
  EXPECT_EQ(boards->tourney.Score(), 3 * PointsOfWin);
  EXPECT_EQ(now->stats.RegularCurrency(), 0);

  Launch(true);
  const auto result = Return();
  ASSERT_TRUE(result);
  EXPECT_EQ(result->NewLeague, LeagueType::Silver);
  EXPECT_EQ(now->stats.RegularCurrency(), result->Gems);
  // Settling the old day must not clear the points collected since; they belong to today's board,
  // which is checked next.
  EXPECT_EQ(boards->tourney.Score(), 3 * PointsOfWin);
  const auto today = Await(boards->tourney.Load());
  ASSERT_TRUE(today && today->Player());
  EXPECT_EQ(today->Player()->Score, 3 * PointsOfWin);
}

TEST_F(DailyTourney, pays_nothing_for_a_day_that_a_wrong_clock_has_ended) {
  Win(11);
  for (const double hours : {24., -24.}) {
    utc.isUnsure = true;
    utc.Pass(hours);
    Launch(true);
    const auto settling = boards->tourney.Settle();
    // Gives the request time to go on under the wrong clock, so a payment made too early would
    // show in the balance below.
    for (int frame = 0; frame < 60; ++frame) world->Frame();
    // Undoes the jump, so the second round starts from the same time with the same 1100 points.
    utc.Pass(-hours);
    utc.isUnsure = false;
    EXPECT_TRUE(Await(settling) && Await(boards->tourney.Settle()));
    EXPECT_EQ(now->stats.RegularCurrency(), 0) << hours;
    EXPECT_EQ(boards->tourney.Score(), 11 * PointsOfWin);
  }
}

TEST_F(DailyTourney, counts_up_from_the_points_that_the_player_saw_last) {
  Win(2);
  // Each call returns the score stored by the call before and stores the present one: first 0,
  // then 200 after the launch, then 300.
  EXPECT_EQ(boards->tourney.TakeSeenScore(), 0);
  Win(1);
  Launch(true);
  EXPECT_EQ(boards->tourney.TakeSeenScore(), 2 * PointsOfWin);
  EXPECT_EQ(boards->tourney.TakeSeenScore(), 3 * PointsOfWin);
  utc.Pass(24);
  ASSERT_TRUE(Return());
  EXPECT_EQ(boards->tourney.TakeSeenScore(), 0) << "a new day";
}

TEST_F(DailyTourney, pays_each_colour_of_a_league_once_and_only_to_the_best) {
  int colours = 0;
  for (int day = 0; day < 12; ++day) {
    // Back to Bronze every day, so that all twelve days draw on the colours of the same league.
    boards->tourney.MoveTo(LeagueType::Bronze);
    Ride(60);
    const auto result = Return();
    ASSERT_TRUE(result);
    if (!result->Colour.IsSet()) continue;
    ++colours;
    EXPECT_TRUE(boards->colours.IsUnlocked(result->Colour.CarID, result->Colour.SkinID));
  }
  // Twelve days give only four colours, so the other eight must pass without one.
  EXPECT_EQ(colours, 4);
}

TEST_F(DailyTourney, pays_once_even_if_a_slow_answer_was_requested_twice) {
  Win(11);
  utc.Pass(24);
  social.minDelay = 1;
  social.maxDelay = 2;
  // Both calls start before either answer can arrive, so each could find the day unpaid. The
  // balance must still equal the gems of one result.
  const auto first = boards->tourney.Settle(), second = boards->tourney.Settle();
  EXPECT_TRUE(Await(first) && Await(second));
  EXPECT_EQ(now->stats.RegularCurrency(), boards->tourney.Result()->Gems);
}

TEST_F(DailyTourney, restores_the_players_score_from_damaged_boards_and_keeps_the_damaged_text) {
  Win(3);
  const std::string key = AndroidLocalSocialPlatform::StorageKey;
  // The first text breaks off, the second has the wrong type at the top, and the third is valid
  // JSON with a number in place of the list.
  for (const char* damaged : {R"({"_leaderboards":[{"_id":"Sun)", "[]", R"({"_leaderboards":7})"}) {
    for (const std::string& lost : {key, std::string("TourneyGroup")})
      now->settings.SetText(lost, damaged);
    Launch(true);
    const auto board = Await(boards->tourney.Load());
    ASSERT_TRUE(board && board->Player()) << damaged;
    EXPECT_EQ(board->Player()->Score, 3 * PointsOfWin);
    EXPECT_GT(board->Top.size(), 200u);
    // Each round replaces the copy kept by the round before.
    EXPECT_EQ(now->settings.GetText(key + ".damaged"), damaged);
  }
}

TEST_F(DailyTourney, a_jumping_clock_costs_no_points_and_blocks_no_day) {
  Win(3);
  utc.Pass(-24 * 3);  // the clock was three days ahead and is set right
  EXPECT_EQ(boards->tourney.Score(), 3 * PointsOfWin);
  EXPECT_FALSE(boards->tourney.IsFinished());

  utc.Pass(24 * 365 * 60);  // the clock is 60 years ahead while the leaderboard loads
  // The delay keeps the request open until the clock is right again, so the answer arrives in a
  // different year from the question.
  social.minDelay = social.maxDelay = 1;
  const auto early = boards->tourney.Settle();
  utc.Pass(-24 * 365 * 60);
  EXPECT_TRUE(Await(early));
  EXPECT_EQ(boards->tourney.Score(), 3 * PointsOfWin);
  EXPECT_FALSE(boards->tourney.Result());

  // An ordinary day must still end with a result, which shows that the jump did not mark later
  // days as done.
  utc.Pass(24);
  EXPECT_TRUE(Return());

  utc.isUnsure = true;  // the server does not answer
  utc.Pass(24);
  Win(2);
  // The score was 0 after the last result, so two wins give 200, and it must stay so once the time
  // is confirmed.
  EXPECT_EQ(boards->tourney.Score(), 2 * PointsOfWin);
  utc.isUnsure = false;
  EXPECT_EQ(boards->tourney.Score(), 2 * PointsOfWin);
}

TEST(LeagueRewards, that_are_incomplete_are_refused_by_name) {
  const ::test::Folder place;
  const auto folder = place.path / "StaticData/Classic";
  std::filesystem::create_directories(folder);
  game::legacy::FirebaseParameters parameters({std::vector<float>(50), {}});
  // Returns the error text, or an empty string if the leagues load. Silver and Bronze stay valid,
  // so only the rewards of Gold can cause a refusal.
  const auto refusal = [&](std::string_view rewards) -> std::string {
    // The unnamed stream closes at the end of this statement, so the file is complete before it is
    // read.
    std::ofstream(folder / "Leagues.json")
        << R"({"Leagues": [{"Type": "Gold", "Rewards": )" << rewards
        << R"(}, {"Type": "Silver", "Rewards": [{"Places": [{"MinRankToRecive": 1}]}]},
              {"Type": "Bronze", "Rewards": [{"Places": [{"MinRankToRecive": 1}]}]}]})";
    engine::Resources resources(place.path);
    try {
      Leagues leagues(resources, parameters);
    } catch (const engine::ContentError& error) {
      return error.what();
    }
    return "";
  };
  // Places must be in rising order: 3 before 9 is accepted, while 9 before 3 is refused below, as
  // are empty lists.
  EXPECT_EQ(refusal(R"([{"Places": [{"MinRankToRecive": 3}, {"MinRankToRecive": 9}]}])"), "");
  for (const char* rewards :
       {"[]", R"([{"Places": []}])",
        R"([{"Places": [{"MinRankToRecive": 9}, {"MinRankToRecive": 3}]}])"}) {
    const std::string error = refusal(rewards);
    EXPECT_NE(error.find("Leagues.json: Rewards of the league Gold"), error.npos)
        << rewards << ": " << error;
  }
}

}  // namespace
}  // namespace classic
