/*
 * Rides are scored against a leaderboard to check that the longest one counts, that an unchanged
 * board is not requested again, and that the last board can still be read when the remote one is
 * out of reach. The fixture sets the connection's delay to 0 and keeps one Endless, which Start
 * builds anew from the launched game. Each Load is awaited before its rows are read. The
 * favourites come from Rows and not from the loaded board, so they can be compared across
 * launches.
 */
#include "classic/endless/endless.h"

#include "classic_boards/boards_player.h"

namespace classic {
namespace {

struct EndlessRecord : test::BoardsPlayer {
  std::unique_ptr<Endless> endless;

  EndlessRecord() {
    social.minDelay = social.maxDelay = 0;
    Start(true);
  }
  void Start(bool isReachable) {
    // Endless was built from the objects of the last launch, so it is destroyed before Launch and
    // made again from what Launch sets up.
    endless.reset();
    Launch(isReachable);
    endless = std::make_unique<Endless>(now->archive, now->stats, boards->remote, boards->endless,
                                        parameters);
  }
  std::vector<std::string> Favorites() {
    std::vector<std::string> names;
    for (const auto& rider : endless->Rows().Favorites) names.push_back(rider.Name);
    return names;
  }
};

TEST_F(EndlessRecord, keeps_the_longest_ride_with_its_bike_place_and_neighbours) {
  EXPECT_TRUE(Await(endless->Load())->Top.empty()) << "the board is empty before the first ride";
  endless->AddScore(5200, 3);
  // This shorter ride on another bike must change neither the score nor the bike, which stays 3.
  endless->AddScore(4100, 1);
  EXPECT_EQ(now->stats.EndlessRecordCar(), 3);
  const auto board = Await(endless->Load());
  ASSERT_TRUE(board && board->Player());
  EXPECT_EQ(board->Player()->Score, 5200);
  EXPECT_EQ(endless->Rows().Player.Rank, board->Player()->Rank);
  Await(endless->Load());  // loads again, now that the riders' names are known
  const auto favorites = Favorites();
  EXPECT_EQ(favorites.size(), 10u);

  EXPECT_TRUE(endless->Load().IsDone()) << "the board has not changed, so no request is sent";
  endless->AddScore(100, 1);
  const auto anew = endless->Load();
  // Even without a delay a real request is still open right after the call. That is why a finished
  // Load above proves that none was sent.
  EXPECT_FALSE(anew.IsDone());
  Await(anew);

  utc.Pass(24 * 30);
  Start(false);
  EXPECT_FALSE(Await(endless->Load()));
  EXPECT_EQ(Favorites(), favorites) << "the board is kept for play without a connection";
  Start(true);
  const auto later = Await(endless->Load());
  ASSERT_TRUE(later);
  const auto now = Favorites();
  // The favourite riders stay the same. But a favourite who now leads the board leaves the list.
  for (const auto& rider : later->Top)
    if (rider.Rank > 1 && std::ranges::count(favorites, rider.Name))
      EXPECT_EQ(std::ranges::count(now, rider.Name), 1) << rider.Name;
}

}  // namespace
}  // namespace classic
