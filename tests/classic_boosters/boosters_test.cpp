// Tests that each booster does on the road what its description promises.
#include <gtest/gtest.h>

#include <set>

#include "../ride/race_stage.h"
#include "bike/health.h"
#include "bike/moto_death.h"
#include "classic/boosters/booster_manager.h"
#include "classic/boosters/booster_shop.h"
#include "classic/install.h"
#include "classic/levels/job_manager.h"
#include "classic/levels/played_level.h"
#include "classic/purse/archive.h"
#include "classic/scenes/scenes.h"
#include "race/race.h"

namespace classic {
namespace {

/// The player's bike on a flat road, with at most one booster.
struct Ride : ride::RaceStage {
  // Install comes first, because BoosterManager is fetched from the services afterwards. The race
  // knows its player before the booster is set. By default the bike rides without a booster.
  explicit Ride(BoosterType type = BoosterType::Nothing) {
    Install(game.services, "");
    Put();
    game.services.Get<game::Race>().player = moto;
    boosters = &game.services.Get<BoosterManager>();
    boosters->SetBoosterToGame(type);
    health = moto->Get<game::Health>();
  }
  /// Rides on for some seconds. The booster works during this time.
  void Pass(double seconds) {
    // Hides RaceStage::Pass and rides in steps of 0.1 s, so a time between two steps is rounded
    // up. The limit of 1e-6 absorbs rounding: taking 0.1 from 1 ten times leaves slightly more
    // than 0, which would add an eleventh step.
    for (; seconds > 1e-6; seconds -= 0.1) {
      RaceStage::Pass(0.1);
      boosters->Work(0.1f);
    }
  }
  /// Lets the bike hit a car from behind at this speed. Returns true if the rider falls off.
  bool Hit(float speed) {
    // Builds the collision by hand and passes it to each listener on the bike, as the physics
    // would. The impulse grows with the speed: a hit at 20 m/s brings 25,000. Each call creates
    // another car, so two hits in a row come from different objects.
    engine::SceneObject& car = scene.Create("Car");
    car.layer = game::Layer::Traffic;
    const engine::Contact::Point point{bike->body->Position() + engine::Vector3(0.3f, 0, 1),
                                       -engine::Forward};
    const engine::Collision collision{.object = car,
                                      .impulse = -engine::Forward * 1250.f * speed,
                                      .relativeVelocity = {7, 0, -speed},
                                      .contacts = {&point, 1}};
    for (const auto& part : moto->GetAll<engine::TouchListener>())
      part->OnCollisionEnter(collision);
    return moto->Get<game::MotoDeath>()->IsDied();
  }

  BoosterManager* boosters;
  engine::Ref<game::Health> health;
};

TEST(Boosters, of_speed_and_power_take_the_bike_farther) {
  struct Way {
    float soon = 0;   // distance after 4 s, m
    float later = 0;  // distance after 25 s, m
    float top = 0;    // top speed, m/s
  };
  const auto ride = [](BoosterType type) {
    Ride ride(type);
    ride.input.Press(engine::Vector2{720, 600});
    Way way;
    ride.Pass(4);
    way.soon = ride.bike->body->Position().z;
    ride.Pass(21);
    way.later = ride.bike->body->Position().z;
    way.top = ride.Speed();
    return way;
  };
  const Way bare = ride(BoosterType::Nothing), fast = ride(BoosterType::FastAcceleration),
            speed = ride(BoosterType::SpeedBoost);
  // FastAcceleration helps at the start and leaves the top speed alone. SpeedBoost raises the top
  // speed, and after 25 s this has taken the bike farther than the quick start.
  EXPECT_GT(fast.soon, bare.soon * 1.15f);
  EXPECT_NEAR(fast.top, bare.top, 2);
  EXPECT_GT(speed.top, bare.top * 1.08f);
  EXPECT_GT(speed.later, fast.later);
  EXPECT_LT(ride(BoosterType::Armored).soon, bare.soon * 0.95f);
  EXPECT_GT(ride(BoosterType::DriftMaster).soon, bare.soon * 1.15f);
}

TEST(Boosters, of_the_tyres_change_grip_and_brakes) {
  struct Ridden {
    float slide = 0;   // how far the bike slides sideways in a lane change, m
    float braked = 0;  // speed lost in 1 s after the player has let go, m/s
  };
  const auto ride = [](BoosterType type) {
    Ride ride(type);
    ride.RideUpTo(60);
    // Pushes the bike sideways at 8 m/s. Without any grip it would slide 8 * 0.25 = 2 m in the
    // time measured, so a shorter way means more grip.
    ride.bike->body->velocity.x = -8;
    const float from = ride.X();
    // Calls the base method, because 0.25 s does not fit the steps of Ride::Pass. The booster does
    // no timed work meanwhile.
    ride.RaceStage::Pass(0.25);
    Ridden result{.slide = from - ride.X()};
    ride.RideUpTo(70);
    const float speed = ride.Speed();
    ride.input.Release();
    ride.RaceStage::Pass(1);
    result.braked = speed - ride.Speed();
    return result;
  };
  const Ridden bare = ride(BoosterType::Nothing), studded = ride(BoosterType::StuddedTires),
               drift = ride(BoosterType::DriftMaster);
  EXPECT_LT(studded.slide, bare.slide * 0.95f);
  EXPECT_GT(drift.slide, bare.slide * 1.05f);
  EXPECT_GT(studded.braked, bare.braked * 1.5f);
  EXPECT_LT(drift.braked, bare.braked * 0.9f);
}

TEST(Boosters, protect_the_player_from_hits) {
  Ride bare;
  bare.Pass(1);
  EXPECT_TRUE(bare.Hit(12));

  Ride shield(BoosterType::Shield);
  EXPECT_FALSE(shield.Hit(3));
  EXPECT_NEAR(shield.health->Value(), 0.97f, 0.001f) << "a light hit does not use up the shield";
  // Separates the light hit from the next one, so that the shield meets a new crash.
  shield.Pass(1);
  EXPECT_FALSE(shield.Hit(20));
  EXPECT_FALSE(shield.Hit(20)) << "the hit belongs to the same crash";
  EXPECT_NEAR(shield.health->Value(), 0.97f, 0.001f);
  EXPECT_EQ(shield.boosters->Left(), 0);
  shield.Pass(5);  // lets the slow motion after the crash end
  EXPECT_TRUE(shield.Hit(20));

  Ride last(BoosterType::LastChance);
  // The booster waits at 60% of the health and steps in at 40%, so its threshold lies between the
  // two.
  last.health->ApplyDamage(0.4f * last.health->Max());
  last.Pass(1);
  EXPECT_EQ(last.boosters->Left(), 1) << "not needed yet";
  last.health->ApplyDamage(0.2f * last.health->Max());
  last.Pass(0.2);
  // With full health again, the check of the value below shows that hits take nothing during the
  // protection. It still holds 4.2 s after the damage and has ended after 5.7 s.
  last.health->Heal(1);
  EXPECT_FALSE(last.Hit(20));
  last.Pass(4);
  EXPECT_FALSE(last.Hit(20));
  EXPECT_EQ(last.health->Value(), 1);
  last.Pass(1.5);
  EXPECT_TRUE(last.Hit(20));

  Ride sudden(BoosterType::LastChance);
  // Here the health is still full. The booster has to react to the fall itself, not just to low
  // health.
  EXPECT_FALSE(sudden.Hit(20)) << "the blow would throw the rider off";

  Ride armour(BoosterType::Armored);
  armour.Pass(1);
  // The bare bike above loses its rider at this speed. Armour raises the limit, but not as far as
  // 20.
  EXPECT_FALSE(armour.Hit(12));
  armour.Pass(1);
  EXPECT_TRUE(armour.Hit(20));
}

TEST(Boosters, of_health_repair_protect_or_halve_it) {
  Ride repairs(BoosterType::Repairs);
  repairs.health->ApplyDamage(0.5f * repairs.health->Max());
  // A quarter of the health comes back in 10 s, from 0.5 to 0.75. The next 60 s are far more than
  // the rest needs, so they also show that repairs stop at 1.
  repairs.Pass(10);
  EXPECT_NEAR(repairs.health->Value(), 0.75f, 0.051f);
  repairs.Pass(60);
  EXPECT_EQ(repairs.health->Value(), 1);

  EXPECT_NEAR(Ride(BoosterType::Armored).health->Max(), Ride().health->Max() * 1.5f, 0.01f);

  Ride risk(BoosterType::RiskTaker);
  EXPECT_NEAR(risk.health->Value(), 0.5f, 0.001f);
  EXPECT_EQ(risk.boosters->OvertakeBonus(), 3);
  risk.boosters->SetBoosterToGame(BoosterType::Nothing);
  EXPECT_EQ(risk.boosters->OvertakeBonus(), 1);
}

TEST(Boosters, wear_out_in_an_endless_ride) {
  Ride ride;
  ride.game.services.Get<PlayedLevel>().GameType = GameType::Endless;
  ride.boosters->SetBoosterToGame(BoosterType::Armored);
  // Lets the time of the booster run without riding. It still works after 29 s and is gone after
  // 31. A boost of 1 is the neutral value.
  ride.boosters->Work(29);
  EXPECT_GT(ride.bike->upgrades->boosts.armour, 1);
  ride.boosters->Work(2);
  EXPECT_FALSE(ride.boosters->ActiveBooster());
  EXPECT_EQ(ride.bike->upgrades->boosts.armour, 1);
}

TEST(Boosters, are_given_back_when_the_same_run_restarts) {
  Ride ride;
  auto& boosters = *ride.boosters;
  // Returns the type that is active after GiveBack, or Nothing. A booster that was given back must
  // be ready for one use.
  const auto givenBack = [&] {
    boosters.GiveBack();
    EXPECT_EQ(boosters.Left(), boosters.ActiveBooster() ? 1 : 0);
    return boosters.ActiveBooster() ? boosters.ActiveBooster()->BoosterType : BoosterType::Nothing;
  };
  boosters.SetBoosterToGame(BoosterType::Shield);
  ride.Pass(1);
  ride.Hit(20);
  EXPECT_EQ(boosters.Left(), 0);
  EXPECT_EQ(givenBack(), BoosterType::Shield);
  // Activate replaces the active booster for now, while GiveBack returns to the one chosen through
  // SetBoosterToGame.
  boosters.Activate(BoosterType::Armored);
  EXPECT_EQ(givenBack(), BoosterType::Shield) << "the other booster was picked up on the road";

  // In an endless ride, a used booster does not come back, because the player pays for each try.
  ride.game.services.Get<PlayedLevel>().GameType = GameType::Endless;
  EXPECT_EQ(givenBack(), BoosterType::Nothing);
  boosters.SetBoosterToGame(BoosterType::Shield);
  ride.Pass(1);
  EXPECT_EQ(givenBack(), BoosterType::Shield) << "the shield is still unused";
  // Unlike the shield, which is used up by a crash, this booster already counts as used after a
  // second of riding.
  boosters.SetBoosterToGame(BoosterType::SpeedBoost);
  ride.Pass(1);
  EXPECT_EQ(givenBack(), BoosterType::Nothing);
}

TEST(Boosters, unlock_one_after_another_and_are_free_once) {
  Ride ride;
  auto& boosters = *ride.boosters;
  auto& archive = ride.game.services.Get<Archive>();
  archive.SetInt("Progress", 0);
  EXPECT_FALSE(boosters.BoosterIsActive(BoosterType::Shield));
  archive.SetInt("Progress", 1);
  EXPECT_TRUE(boosters.BoosterIsActive(BoosterType::Shield));
  EXPECT_FALSE(boosters.BoosterIsActive(BoosterType::SpeedBoost));
  boosters.Activate(BoosterType::Shield);
  EXPECT_TRUE(boosters.BoosterForFree(BoosterType::Shield))
      << "a booster from the road must not use up the free one";
  boosters.SetBoosterToGame(BoosterType::Shield);
  EXPECT_FALSE(boosters.BoosterForFree(BoosterType::Shield));
  EXPECT_EQ(boosters.BoosterActivateLevel(BoosterType::RiskTaker), 18);
}

TEST(Boosters, or_new_kinds_of_levels_come_with_each_of_the_first_ten_levels) {
  Ride ride;
  const auto& jobs = ride.game.services.Get<JobManager>();
  std::set<LevelType> met;
  for (int level = 1; level <= 10; ++level) {
    // The insertion must run for each level, even if a booster opens there. Inside the condition
    // below it could be skipped, and a later level of the same type would wrongly count as new.
    const bool isOtherRide =
        met.insert(jobs.Levels().at(static_cast<size_t>(level - 1)).Type).second;
    const bool opensBooster =
        std::ranges::any_of(ride.boosters->AllBoosters(), [&](const BoosterInfo* info) {
          return ride.boosters->BoosterActivateLevel(info->BoosterType) == level;
        });
    EXPECT_TRUE(isOtherRide || opensBooster) << level;
  }
}

TEST(Boosters, are_offered_only_where_they_can_help) {
  Ride ride;
  const auto& jobs = ride.game.services.Get<JobManager>();
  const struct {
    int level;
    bool helpsShield, helpsRiskTaker;
  } cases[] = {{4, true, true}, {5, false, false}, {7, true, false}};
  for (const auto& test : cases) {
    // GetLevel counts from 0, while the table gives the numbers from 1.
    ride.game.services.Get<PlayedLevel>().CurrentJob = jobs.GetLevel(test.level - 1);
    EXPECT_EQ(ride.boosters->CanHelp(BoosterType::Shield), test.helpsShield) << test.level;
    EXPECT_EQ(ride.boosters->CanHelp(BoosterType::RiskTaker), test.helpsRiskTaker) << test.level;
    EXPECT_FALSE(ride.boosters->CanHelp(BoosterType::Repairs)) << test.level;
    EXPECT_FALSE(ride.boosters->CanHelp(BoosterType::Armored)) << test.level;
  }
  ride.game.services.Get<PlayedLevel>().GameType = GameType::Endless;
  EXPECT_TRUE(ride.boosters->CanHelp(BoosterType::Repairs));
  EXPECT_TRUE(ride.boosters->CanHelp(BoosterType::Armored));
}

TEST(BoosterShop, charges_once_and_offers_a_video_if_the_player_lacks_the_money) {
  Ride ride;
  auto& stats = ride.game.services.Get<PlayerStats>();
  ride.game.services.Get<Archive>().SetInt("Progress", 9);
  // Opens the shop, picks the second card and returns whether the start button was offered.
  // Exactly one of the two buttons may show: start if the player can pay, the video otherwise.
  // Several presses imitate an impatient player.
  const auto buy = [&](int presses) {
    auto& shop = *ride.scene.Create("Shop", DrawBoosterShop).Get<BoosterShop>();
    ride.RaceStage::Pass(0.5);
    shop.cards.at(1).button->Click();
    const bool canPay = shop.startButton->object.IsActive();
    EXPECT_NE(canPay, shop.freeButton->object.IsActive());
    for (; canPay && presses > 0; --presses) shop.startButton->Click();
    shop.CloseWindow();
    ride.RaceStage::Pass(0.5);
    return canPay;
  };
  EXPECT_TRUE(buy(2)) << "the first one is free";
  EXPECT_EQ(ride.boosters->ActiveBooster()->BoosterType, BoosterType::Shield);
  ride.boosters->SetBoosterToGame(BoosterType::Nothing);
  // The free use is spent and the purse holds too little, so no button is pressed and no booster
  // gets set.
  EXPECT_FALSE(buy(1));
  EXPECT_FALSE(ride.boosters->ActiveBooster());
  stats.AddCurrency(700, Currency::Regular);
  EXPECT_TRUE(buy(2));
  // Two presses cost 50 once. A second charge would leave 600.
  EXPECT_EQ(stats.RegularCurrency(), 650);
  EXPECT_TRUE(ride.boosters->ActiveBooster());
}

}  // namespace
}  // namespace classic
