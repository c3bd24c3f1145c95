/*
 * Checks what the club service answers about unlock progress, prices and upgrade limits, partly
 * against tables that the tests fill themselves. The fixture fetches the service first and changes
 * the tables afterwards, so the expected values hold only if the service looks into the tables
 * when asked. Refusals are checked by their exact message.
 */
#include "garage/club_service.h"

#include "support/new_game.h"

namespace game {
namespace {

struct Clubs : test::NewGame {
  ClubService& clubs = Get<ClubService>();

  Clubs() {
    auto& configs = data.clubs->Configs;
    configs.resize(7);
    // The limits become 10, 20 and so on up to 70, so the seven clubs together take 280 points.
    for (size_t i = 0; i < configs.size(); ++i)
      configs[i].PointsToUnlock = 10 * (static_cast<int>(i) + 1);
  }
};

TEST_F(Clubs, open_one_after_another_as_the_player_earns_points) {
  // The first 10 points fill Rookie, the other 15 go to Amateur, and Veteran gets none.
  clubs.AddClubPoints(25);
  struct Case {
    ClubTypeId club;
    int points, target;
  };
  for (const Case& c : {Case{ClubTypeId::Rookie, 10, 10},
                        {ClubTypeId::Amateur, 15, 20},
                        {ClubTypeId::Veteran, 0, 30}}) {
    const auto progression = clubs.GetClubProgression(c.club);
    EXPECT_EQ(progression.CurrentPoints, c.points);
    EXPECT_EQ(progression.PointsToUnlock, c.target);
    EXPECT_EQ(clubs.IsClubUnlocked(c.club), c.points == c.target);
  }
  EXPECT_EQ(clubs.GetNextClub(), ClubTypeId::Amateur);

  // Brings the total to 279, one short of 280, so the last club is still the next one. After one
  // more point GetNextClub throws, so callers have to ask HasNextClub first.
  clubs.AddClubPoints(280 - 25 - 1);
  EXPECT_EQ(clubs.GetNextClub(), ClubTypeId::Continental);
  clubs.AddClubPoints(1);
  EXPECT_FALSE(clubs.HasNextClub());
  EXPECT_THROW(clubs.GetNextClub(), std::logic_error);
}

TEST_F(Clubs, sell_two_bikes_for_money_and_give_the_third_for_videos) {
  auto& prices = data.clubMotoPrices->Configs.at(1);
  prices.First = 1500;
  prices.Second = 1800;
  EXPECT_EQ(clubs.GetPriceFor(MotoTypeId::Choper).Amount, 1500);
  EXPECT_EQ(clubs.GetPriceFor(MotoTypeId::SportMoto).Amount, 1800);
  EXPECT_EQ(clubs.GetClub(MotoTypeId::SportMoto), ClubTypeId::Amateur);
  EXPECT_FALSE(clubs.IsAdsOnlyMoto(MotoTypeId::SportMoto));
  EXPECT_TRUE(clubs.IsAdsOnlyMoto(MotoTypeId::CafeTuning1));
  EXPECT_EQ(clubs.GetAdsCountForAdsOnlyMoto(MotoTypeId::CafeTuning1), 3);

  using test::ErrorOf;
  EXPECT_EQ(ErrorOf([&] { clubs.GetPriceFor(MotoTypeId::CafeTuning1); }),
            "CafeTuning1 is only ads moto");
  EXPECT_EQ(ErrorOf([&] { clubs.GetAdsCountForAdsOnlyMoto(MotoTypeId::Cafe); }),
            "Cafe is not ads moto");
  EXPECT_EQ(ErrorOf([&] { clubs.IsAdsOnlyMoto(MotoTypeId::CrossTuning4); }),
            "CrossTuning4 is not club moto");
}

TEST_F(Clubs, know_the_order_of_bikes_and_their_upgrade_limits) {
  data.motos.Get(MotoTypeId::Cafe).FakeValuesUpgradeLimit = {5, 4, 3};
  EXPECT_EQ(clubs.GetSpeedUpgradeCount(MotoTypeId::Cafe), 5);
  EXPECT_EQ(clubs.GetPowerUpgradeCount(MotoTypeId::Cafe), 4);
  EXPECT_EQ(clubs.GetNitroUpgradeCount(MotoTypeId::Cafe), 3);
  EXPECT_EQ(test::ErrorOf([&] { clubs.GetSpeedUpgradeCount(MotoTypeId::Panda); }),
            "Panda is not club moto and is not progression moto");
  // CrossTuning4 is not a club bike, yet it stands right before Choper in the same order. A bike
  // outside of this order gets -1.
  EXPECT_EQ(clubs.GetGlobalSerial(MotoTypeId::CrossTuning4), 3);
  EXPECT_EQ(clubs.GetGlobalSerial(MotoTypeId::Choper), 4);
  EXPECT_EQ(clubs.GetGlobalSerial(MotoTypeId::Panda), -1);
}

}  // namespace
}  // namespace game
