// Tests what the player gets from races: progress toward the next bike, and trophies.
#include "garage/garage_service.h"
#include "garage/moto_progression_service.h"
#include "garage/moto_sales.h"
#include "garage/player_cup_service.h"
#include "support/new_game.h"

namespace game {
namespace {

using test::ErrorOf;

// Replaces the bike lists of the game data with short ones, so that the expected numbers don't
// depend on the real balance.
struct Progression : test::NewGame {
  MotoProgressionLevelService& levels = Get<MotoProgressionLevelService>();
  MotoProgressionPromoService& promo = Get<MotoProgressionPromoService>();
  GarageService& garage = Get<GarageService>();

  Progression() {
    // The points are running totals: CafeTuning4 needs 8 - 5 = 3 more races after CrossTuning4.
    data.motoProgress->MotoProgressPresets = {{MotoTypeId::CrossTuning4, 5},
                                              {MotoTypeId::CafeTuning4, 8}};
    data.motoProgress->PromoMotos = {
        {MotoTypeId::Panda, 3}, {MotoTypeId::Robo, 2}, {MotoTypeId::Ram, 1}};
  }
  // Asks for the next bike before each point. Some bike must still be left to win, because the
  // result is dereferenced unchecked.
  void Ride(int races) {
    for (int i = 0; i < races; ++i) levels.AddPoint(*levels.NextMoto());
  }
};

TEST_F(Progression, each_race_counts_for_the_next_bike_until_it_is_handed_out) {
  Ride(4);
  // Four of five points.
  EXPECT_EQ(levels.ProgressPercent(MotoTypeId::CrossTuning4), 80);
  EXPECT_EQ(ErrorOf([&] { levels.Open(MotoTypeId::CrossTuning4); }),
            "You try open CrossTuning4, but progress is 80");
  Ride(1);
  // Even with full progress, bikes can only be opened in their order.
  EXPECT_EQ(ErrorOf([&] { levels.Open(MotoTypeId::CafeTuning4); }),
            "Next moto is CrossTuning4, but you try open: CafeTuning4");
  levels.Open(MotoTypeId::CrossTuning4);
  EXPECT_TRUE(garage.IsBought(MotoTypeId::CrossTuning4));
  // Opening a bike won by races leaves the selected bike as it was. A promo bike is selected when
  // it is opened.
  EXPECT_EQ(player.Moto.Selected, MotoTypeId::Cross);
  EXPECT_EQ(Saved().Moto.Progression.Points, 0) << "a restart would give the next bike as well";
  EXPECT_EQ(Saved().TutorialsProgress.NotShowedMotoInGarage, std::vector{MotoTypeId::CrossTuning4});

  EXPECT_EQ(levels.TargetPoints(MotoTypeId::CafeTuning4), 3);
  Ride(1);
  // An ad opens the bike with only one of its three points.
  levels.OpenForAd(MotoTypeId::CafeTuning4);
  // No bike is left, so the result is empty and the target is 0.
  EXPECT_FALSE(levels.NextMoto());
  EXPECT_EQ(levels.TargetPoints(MotoTypeId::CafeTuning4), 0);
  EXPECT_THROW(levels.OpenForAd(MotoTypeId::CafeTuning4), std::logic_error) << "a double click";
}

TEST_F(Progression, each_promo_bike_counts_its_own_ads) {
  EXPECT_EQ(promo.GetPromoMotoForCurrentMoto(MotoTypeId::Cross)->MotoTypeId, MotoTypeId::Robo);
  promo.AddPoint(MotoTypeId::Robo);
  // One of two ads. Opening at this point throws, and the points of Panda are untouched.
  EXPECT_EQ(promo.ProgressPercent(MotoTypeId::Robo), 50);
  EXPECT_EQ(promo.ProgressPoints(MotoTypeId::Panda), 0);
  EXPECT_THROW(promo.Open(MotoTypeId::Robo), std::logic_error);
  promo.AddPoint(MotoTypeId::Robo);
  promo.Open(MotoTypeId::Robo);
  EXPECT_EQ(Saved().Moto.Selected, MotoTypeId::Robo);
  EXPECT_EQ(promo.GetPromoMotoForCurrentMoto(MotoTypeId::Cross)->MotoTypeId, MotoTypeId::Ram);
  garage.TakeMotoForFree(MotoTypeId::Ram, false);
  garage.TakeMotoForFree(MotoTypeId::Panda, false);
  // All three promo bikes are owned now, so there is nothing left to suggest.
  EXPECT_FALSE(promo.GetPromoMotoForCurrentMoto(MotoTypeId::Cross));
  // The next bike to win costs a single video after the race.
  data.motoProgress->PromoMotos = {{MotoTypeId::CrossTuning4, 8}, {MotoTypeId::CafeTuning4, 9}};
  // CrossTuning4 comes first among the bikes to win by races, so the promotion passes over it, and
  // MotoSales doesn't offer it either.
  EXPECT_EQ(promo.GetPromoMotoForCurrentMoto(MotoTypeId::Cross)->MotoTypeId,
            MotoTypeId::CafeTuning4);
  EXPECT_FALSE(Get<MotoSales>().IsOffered(MotoTypeId::CrossTuning4));
  EXPECT_TRUE(Get<MotoSales>().IsOffered(MotoTypeId::CafeTuning4));
  data.motoProgress->PromoMotos.clear();
  EXPECT_FALSE(promo.GetPromoMotoForCurrentMoto(MotoTypeId::Cross));
}

TEST_F(Progression, trophies_never_fall_below_zero) {
  auto& cups = Get<PlayerCupService>();
  player.Profile.Cup = 3;
  cups.RegisterLose();
  // A loss takes more than the three trophies here, so the count stops at 0. OldValue keeps the
  // count from before the change.
  EXPECT_EQ(player.Profile.Cup, 0);
  EXPECT_EQ(cups.OldValue(), 3);
  cups.RegisterWin();
  EXPECT_EQ(player.Profile.Cup, 10);
}

}  // namespace
}  // namespace game
