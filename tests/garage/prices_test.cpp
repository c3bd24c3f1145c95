/*
 * Checks the money and club points for races and the prices of upgrades against fixed numbers. The
 * tests of race rewards and of the plain price series ask PriceService directly. The other upgrade
 * tests put a bike into GarageService and then ask UpgradeService, whose price depends on the
 * upgrades that the bike already has. The last test also overwrites the balance data to separate
 * the bare price from the charges added to it.
 */
#include "garage/club_service.h"
#include "garage/garage_service.h"
#include "garage/upgrade_service.h"
#include "money/price_service.h"
#include "support/new_game.h"

namespace game {
namespace {

struct Prices : test::NewGame {
  PriceService& prices = Get<PriceService>();
};

// From level 2 on, a loss pays seven tenths of the win, to the nearest five. On level 5, 325 gives
// 227.5 and so 230. Level 1 pays 40 either way.
TEST_F(Prices, a_win_pays_more_on_each_level_and_half_more_on_every_fifth) {
  struct Case {
    int level, win, lose;
  };
  for (const Case& c : {Case{1, 40, 40},
                        {2, 145, 100},
                        {3, 180, 125},
                        {4, 220, 155},
                        {5, 325, 230},
                        {6, 255, 180},
                        {7, 295, 205},
                        {8, 330, 230},
                        {9, 370, 260},
                        {10, 550, 385},
                        {11, 405, 285},
                        {15, 775, 545},
                        {20, 1000, 700}}) {
    EXPECT_EQ(prices.WinRewardFor(c.level), c.win) << c.level;
    EXPECT_EQ(prices.LoseRewardFor(c.level), c.lose) << c.level;
  }
  EXPECT_THROW(prices.WinRewardFor(0), std::out_of_range);
}

// Level 0 is valid here, unlike for money, and counts as a fifth level: its win and loss are both
// 3. On level 9 a loss gives 4 of 6.
TEST_F(Prices, club_points_rise_with_the_level_and_a_loss_costs_a_third_except_on_fifth_levels) {
  struct Case {
    int level, win, lose;
  };
  for (const Case& c : {Case{0, 3, 3},
                        {1, 3, 2},
                        {4, 4, 2},
                        {5, 4, 4},
                        {9, 6, 4},
                        {10, 7, 7},
                        {20, 16, 16},
                        {40, 69, 69}}) {
    EXPECT_EQ(prices.ClubPointsForWin(c.level), c.win) << c.level;
    EXPECT_EQ(prices.ClubPointsForLose(c.level), c.lose) << c.level;
  }
}

TEST_F(Prices, upgrade_prices_rise_by_a_tenth_in_steps_of_five) {
  std::vector<int> series;
  // Each price grows from the rounded price before it, not from the exact one: 75 becomes 82.5 and
  // then 85. Level 2 is the first that can be bought, so it costs the base price.
  for (int level = 2; level <= 13; ++level) series.push_back(prices.UpgradePrice(40, level));
  EXPECT_EQ(series, (std::vector{40, 45, 50, 55, 60, 65, 70, 75, 85, 95, 105, 115}));
  EXPECT_THROW(prices.UpgradePrice(40, 1), std::out_of_range);
}

/// These bikes come with three upgrades of each kind.
TEST_F(Prices, the_first_upgrade_of_a_promo_bike_costs_about_as_much_as_that_of_its_neighbour) {
  auto& garage = Get<GarageService>();
  // The price depends on the upgrades in the garage, so the bike is taken before its price is
  // asked.
  const auto first = [&](MotoTypeId moto) {
    garage.TakeMotoForFree(moto, false);
    return Get<UpgradeService>().Speed().GetUpgradePrice(moto);
  };
  const MotoTypeId neighbours[][2] = {{MotoTypeId::CafeTuning5, MotoTypeId::SiFiMotoTuning4},
                                      {MotoTypeId::CafeTuning3, MotoTypeId::CustomChoperTuning4},
                                      {MotoTypeId::SportMotoTuning3, MotoTypeId::SportMotoTuning6}};
  for (const auto& [ordinary, promo] : neighbours) {
    EXPECT_GT(garage.FreeUpgradesOf(promo), 0);
    EXPECT_LT(first(promo), 2 * first(ordinary)) << engine::NameOf(promo);
  }
}

TEST_F(Prices, upgrades_cost_more_after_each_upgrade_and_for_each_later_bike) {
  // A row is a bike and a column is the number of upgrades it already has.
  constexpr int byBikeAndSteps[4][8] = {{40, 45, 50, 55, 60, 65, 70, 75},
                                        {45, 62, 68, 60, 65, 70, 75, 85},
                                        {50, 55, 60, 65, 70, 75, 85, 95},
                                        {55, 60, 65, 70, 75, 85, 95, 105}};
  const MotoTypeId bikes[] = {MotoTypeId::Cross, MotoTypeId::Cafe, MotoTypeId::CrossTuning1,
                              MotoTypeId::CrossTuning4};
  auto& garage = Get<GarageService>();
  auto& power = Get<UpgradeService>().Power();
  // Zeros switch off the extra charges, so the table shows bare prices.
  data.balance->Gameplay.Upgrades = {0, 0, 0};
  for (int bike = 0; bike < 4; ++bike) {
    // The serial picks the row, so the bikes must stand in club order.
    EXPECT_EQ(Get<ClubService>().GetGlobalSerial(bikes[bike]), bike);
    garage.TakeMotoForFree(bikes[bike], false);
    for (int steps = 0; steps < 8; ++steps) {
      garage.GetBoughtCar(bikes[bike]).Upgrades.Handle = steps;
      EXPECT_EQ(power.GetUpgradePrice(bikes[bike]), byBikeAndSteps[bike][steps])
          << bike << " after " << steps;
    }
  }
  data.balance->Gameplay.Upgrades = {0.1f, 0, 50};
  // This is a reference into the garage, so each assignment changes what the next price is based
  // on.
  auto& steps = garage.GetBoughtCar(MotoTypeId::Cafe).Upgrades.Handle;
  steps = 0;
  EXPECT_EQ(power.GetUpgradePrice(MotoTypeId::Cafe), 45 + 30) << "a tenth of its price of 300";
  steps = 2;
  EXPECT_EQ(power.GetUpgradePrice(MotoTypeId::Cafe), 200) << "68 + 30 + 2 * 50, in steps of five";
  data.balance->Gameplay.Upgrades = {0.1f, 0.3f, 0};
  // The second factor charges 0.3 of 300, which is 90, for each upgrade made: 278 becomes 280.
  EXPECT_EQ(power.GetUpgradePrice(MotoTypeId::Cafe), 280) << "68 + 30 + 2 * 90, in steps of five";
}

}  // namespace
}  // namespace game
