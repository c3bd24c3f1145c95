// Tests what the garage learns from races: progress toward the next bike, and the player's skill.
#include "garage/garage_service.h"
#include "garage/moto_progression_service.h"
#include "garage/player_cup_service.h"
#include "garage/player_skill_service.h"
#include "support/new_game.h"

namespace game {
namespace {

using test::ErrorOf;

struct Progression : test::NewGame {
  MotoProgressionLevelService& levels = Get<MotoProgressionLevelService>();
  MotoProgressionPromoService& promo = Get<MotoProgressionPromoService>();
  GarageService& garage = Get<GarageService>();

  Progression() {
    data.motoProgress->MotoProgressPresets = {{MotoTypeId::CrossTuning4, 5},
                                              {MotoTypeId::CafeTuning4, 8}};
    data.motoProgress->PromoMotos = {
        {MotoTypeId::Panda, 3}, {MotoTypeId::Robo, 2}, {MotoTypeId::Ram, 1}};
  }
  void Ride(int races) {
    for (int i = 0; i < races; ++i) levels.AddPoint(*levels.NextMoto());
  }
};

TEST_F(Progression, each_race_counts_for_the_next_bike_until_it_is_handed_out) {
  Ride(4);
  EXPECT_EQ(levels.ProgressPercent(MotoTypeId::CrossTuning4), 80);
  EXPECT_EQ(ErrorOf([&] { levels.Open(MotoTypeId::CrossTuning4); }),
            "You try open CrossTuning4, but progress is 80");
  Ride(1);
  EXPECT_EQ(ErrorOf([&] { levels.Open(MotoTypeId::CafeTuning4); }),
            "Next moto is CrossTuning4, but you try open: CafeTuning4");
  levels.Open(MotoTypeId::CrossTuning4);
  EXPECT_TRUE(garage.IsBought(MotoTypeId::CrossTuning4));
  EXPECT_EQ(player.Moto.Selected, MotoTypeId::Cross);
  EXPECT_EQ(Saved().Moto.Progression.Points, 0) << "a restart would give the next bike as well";
  EXPECT_EQ(Saved().TutorialsProgress.NotShowedMotoInGarage, std::vector{MotoTypeId::CrossTuning4});

  EXPECT_EQ(levels.TargetPoints(MotoTypeId::CafeTuning4), 3);
  Ride(1);
  levels.OpenForAd(MotoTypeId::CafeTuning4);
  EXPECT_FALSE(levels.NextMoto());
  EXPECT_EQ(levels.TargetPoints(MotoTypeId::CafeTuning4), 0);
  EXPECT_THROW(levels.OpenForAd(MotoTypeId::CafeTuning4), std::logic_error) << "a double click";
}

TEST_F(Progression, each_promo_bike_counts_its_own_ads) {
  EXPECT_EQ(promo.GetPromoMotoForCurrentMoto(MotoTypeId::Cross)->MotoTypeId, MotoTypeId::Robo);
  promo.AddPoint(MotoTypeId::Robo);
  EXPECT_EQ(promo.ProgressPercent(MotoTypeId::Robo), 50);
  EXPECT_EQ(promo.ProgressPoints(MotoTypeId::Panda), 0);
  EXPECT_THROW(promo.Open(MotoTypeId::Robo), std::logic_error);
  promo.AddPoint(MotoTypeId::Robo);
  promo.Open(MotoTypeId::Robo);
  EXPECT_EQ(Saved().Moto.Selected, MotoTypeId::Robo);
  EXPECT_EQ(promo.GetPromoMotoForCurrentMoto(MotoTypeId::Cross)->MotoTypeId, MotoTypeId::Ram);
  garage.TakeMotoForFree(MotoTypeId::Ram, false);
  garage.TakeMotoForFree(MotoTypeId::Panda, false);
  EXPECT_FALSE(promo.GetPromoMotoForCurrentMoto(MotoTypeId::Cross));
  data.motoProgress->PromoMotos.clear();
  EXPECT_FALSE(promo.GetPromoMotoForCurrentMoto(MotoTypeId::Cross));
}

TEST_F(Progression, skill_rises_with_wins_and_falls_with_losses_within_its_limits) {
  data.balance->Gameplay.Skill = {};  // uses the rules from the code instead of the shipped ones
  auto& skill = Get<PlayerSkillService>();
  struct Case {
    float before;
    const char* races;
    float after;
  };
  for (const Case& c : {Case{1, "WW", 1.05f},
                        {1, "WL", 1},
                        {1, "LL", 0.75f},
                        {1, "W", 1},
                        {0.6f, "LL", 0.5f},
                        {1.98f, "WW", 2},
                        {3, "", 2}}) {
    player.Progress.Skill = {.Value = c.before};
    for (const char* race = c.races; *race; ++race)
      *race == 'W' ? skill.RegisterWin() : skill.RegisterLose();
    EXPECT_FLOAT_EQ(skill.Value(), c.after) << c.before << c.races;
  }
}

TEST_F(Progression, trophies_never_fall_below_zero) {
  auto& cups = Get<PlayerCupService>();
  player.Profile.Cup = 3;
  cups.RegisterLose();
  EXPECT_EQ(player.Profile.Cup, 0);
  EXPECT_EQ(cups.OldValue(), 3);
  cups.RegisterWin();
  EXPECT_EQ(player.Profile.Cup, 10);
}

}  // namespace
}  // namespace game
