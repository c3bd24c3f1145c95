#include "classic/purse/run_reward.h"
#include "classic_purse/player.h"

namespace classic {
namespace {

namespace fs = std::filesystem;

struct Bag {
  static constexpr auto SavedAs = "Bag";
  RECORD(Bag);
  FIELD(int, Things) = 0;
};

class Purse : public test::Player {
 protected:
  /// Returns the path of the temporary file that is written first when `file` is saved. If a folder
  /// has this name, saving fails.
  fs::path InTheWayOf(const std::string& file) {
    return place.path / (file + "." + std::to_string(getpid()) + ".unfinished");
  }

  /// Buys something: pays the price, puts the item into the bag and changes a setting. All three
  /// must be saved together or not at all.
  void Buy() {
    const auto together = now->archive.SaveTogether();
    now->stats.RemoveCurrency(300, Currency::Regular);
    now->archive.Save(Bag{.Things = 1});
    now->archive.SetInt("Bought", now->archive.GetInt("Bought") + 1);
  }
  int Things() {
    Bag found;
    now->archive.TryLoad(found);
    return found.Things;
  }
};

TEST_F(Purse, a_purchase_is_complete_after_a_restart_even_if_the_save_was_cut_off) {
  now->stats.AddCurrency(1000, Currency::Regular);
  now->archive.WriteFiles();
  const std::string before = now->saves.Read("PlayerStatsData_.json").texts.at(0);

  // Interrupts the save: the file for the bag cannot be written.
  fs::create_directories(InTheWayOf("Bag_.json"));
  Buy();
  now->archive.WriteFiles();
  EXPECT_EQ(now->archive.GetInt("Bought"), 1) << "the running game goes on with the new values";
  EXPECT_EQ(now->saves.GetState(), engine::SaveFolder::State::CannotWrite);
  now->archive.SetInt("Stage", 2);  // saves something else after the failed save
  EXPECT_FALSE(fs::exists(place.path / "UnfinishedSave_.json.former"))
      << "a leftover copy would hold only half of the purchase";
  fs::remove(InTheWayOf("Bag_.json"));
  Restart();
  EXPECT_EQ(now->stats.RegularCurrency(), 700);
  EXPECT_EQ(Things(), 1);
  EXPECT_EQ(now->archive.GetInt("Bought"), 1);
  Restart();
  EXPECT_EQ(now->archive.GetInt("Bought"), 1) << "the purchase must not be completed twice";

  // Makes the save fail before it has written anything. After a restart, the player must have
  // either the gems or the item.
  now->files.SaveText("PlayerStatsData_.json", before);
  now->files.Delete("Bag_.json");
  const auto unfinished = InTheWayOf("UnfinishedSave_.json");
  fs::create_directories(unfinished);
  Buy();
  Restart();
  EXPECT_EQ(now->stats.RegularCurrency() + 300 * Things(), 1000);
}

/// A full disk prevents a save. If there is room again when the program ends, the changes must
/// still be saved.
TEST_F(Purse, what_a_full_disk_refused_is_saved_at_the_end_if_there_is_room) {
  now->stats.AddCurrency(1000, Currency::Regular);
  const auto unfinished = InTheWayOf("UnfinishedSave_.json"), alone = InTheWayOf("Bag_.json");
  fs::create_directories(unfinished);
  Buy();
  fs::remove(unfinished);
  Restart();
  EXPECT_EQ(now->stats.RegularCurrency(), 700);
  EXPECT_EQ(Things(), 1);
  fs::create_directories(alone);
  now->archive.Save(Bag{.Things = 8});
  fs::remove(alone);
  Restart();
  EXPECT_EQ(Things(), 8);
}

TEST_F(Purse, a_damaged_unfinished_save_is_dropped) {
  now->files.SaveText("UnfinishedSave_.json",
                      R"({"Places": [{"Kind": 1, "Name": "Bought", "Number": "x"}]})");
  Restart();
  now->stats.AddCurrency(5, Currency::Regular);
  Restart();
  EXPECT_EQ(now->stats.RegularCurrency(), 5) << "a damaged save must not block later ones";
}

TEST_F(Purse, a_player_cannot_spend_more_than_there_is) {
  auto& stats = now->stats;
  stats.AddCurrency(50, Currency::Regular);
  EXPECT_THROW(stats.RemoveCurrency(51, Currency::Regular), std::logic_error);
  EXPECT_THROW(stats.RemoveCurrency(-1, Currency::Regular), std::out_of_range);
  EXPECT_THROW(stats.AddCurrency(-1, Currency::Gold), std::out_of_range);
  EXPECT_EQ(stats.RegularCurrency(), 50);
  stats.RemoveCurrency(50, Currency::Regular);
  stats.AddCurrency(INT_MAX, Currency::Regular);
  stats.AddCurrency(1, Currency::Regular);
  EXPECT_EQ(stats.RegularCurrency(), INT_MAX) << "a rich player does not end with a debt";
}

TEST_F(Purse, used_tickets_come_back_after_three_minutes) {
  auto& stats = now->stats;
  ASSERT_EQ(stats.GoldCurrency(), 10);
  EXPECT_FALSE(stats.SecondsToFreeTickets());
  stats.RemoveCurrency(6, Currency::Gold);
  clock.Pass(0.02);
  // The wait for free tickets does not start again when the player spends another ticket.
  stats.RemoveCurrency(1, Currency::Gold);
  Restart();
  EXPECT_NEAR(now->stats.SecondsToFreeTickets().value_or(0), 108, 1);
  now->stats.CheckFreeTickets();
  EXPECT_EQ(now->stats.GoldCurrency(), 3);

  clock.Pass(-24 * 365);  // the clock was a year ahead and is set right
  now->stats.CheckFreeTickets();
  clock.Pass(0.06);
  now->stats.CheckFreeTickets();
  EXPECT_EQ(now->stats.GoldCurrency(), 10);
  EXPECT_FALSE(now->stats.SecondsToFreeTickets());
}

TEST_F(Purse, a_run_is_paid_once) {
  const std::pair<int, int> ways[] = {{0, 0}, {1000, 100}, {2500, 300}, {5000, 700}, {10000, 1600}};
  for (const auto& [metres, gems] : ways) EXPECT_EQ(DistanceReward(metres), gems) << metres;
  EXPECT_EQ(DistanceRewardWithPatients(5000), 1000);

  auto& stats = now->stats;
  RunReward reward(stats, now->archive);
  reward.Begin();
  reward.earned = {.distance = 700,
                   .rescue = 200,
                   .gems = 30,
                   .overtakes = 20,
                   .nearMisses = 5,
                   .level = 320,
                   .perfect = 400,
                   .firstWin = 1000,
                   .tickets = 2};
  reward.Pay();
  reward.Pay();
  EXPECT_EQ(stats.RegularCurrency(), 2675);
  reward.Double();
  reward.Double();
  EXPECT_EQ(stats.RegularCurrency(), 5350);
  EXPECT_EQ(stats.GoldCurrency(), 14);
  reward.Begin();
  reward.Pay();
  EXPECT_EQ(stats.RegularCurrency(), 5350);
}

TEST_F(Purse, doubling_a_run_pays_gems_and_tickets_together_or_not_at_all) {
  using Balance = std::pair<int, int>;
  std::vector<Balance> found;  // the balances that a restart would load, noted after each step
  const auto start = [&] {
    Launch next(*this);
    found.emplace_back(next.stats.RegularCurrency(), next.stats.GoldCurrency());
  };
  RunReward reward(now->stats, now->archive);
  reward.Begin();
  reward.earned = {.level = 320, .tickets = 2};
  reward.Pay();
  now->stats.CurrencyChanged.Add(this, [&](int, Currency) { start(); });
  reward.Double();
  start();
  EXPECT_EQ(found, (std::vector<Balance>{{320, 12}, {320, 12}, {640, 14}}));
}

}  // namespace
}  // namespace classic
