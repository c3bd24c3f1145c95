/*
 * Checks the bikes of the classic mode from purse to road. The garage tests buy, upgrade and paint
 * through services that are built from the save, and open them again to see what a restart keeps.
 * The tests on the road ride a simulated stage with given upgrades and compare distance, speed and
 * health. The last ones knock the bike, first on bare wear data, then in a running game, and watch
 * the panel that reports the damage.
 */
#include "../ride/race_stage.h"
#include "bike/health.h"
#include "bike/touch_observers.h"
#include "classic/bikes/car_damage.h"
#include "classic/bikes/part_upgrades.h"
#include "classic/missions/conditions_progress.h"
#include "classic/missions/mission_manager.h"
#include "classic/missions/win_conditions.h"
#include "classic/purse/gifts.h"
#include "classic/run/run.h"
#include "classic/scenes/bike_signs.h"
#include "classic_purse/player.h"
#include "engine/content/resources.h"
#include "flow/whole_game.h"
#include "save/player_data.h"

namespace classic {
namespace {

// The garage services sit in std::optional so that Open can destroy and rebuild them within a
// test; resources and level stay as they are.
class Garage : public test::Player {
 protected:
  Garage() { Open(); }
  // Plays a restart. Storage was built from conditions, and conditions from missions, so they go
  // in reverse order. Afterwards storage has to find purchases and upgrades in the save.
  void Open() {
    storage.reset();
    conditions.reset();
    missions.reset();
    Restart();
    patterns.emplace(now->archive);
    missions.emplace(resources, now->archive, now->stats);
    conditions.emplace(*missions, level, now->stats);
    storage.emplace(resources, now->archive, now->stats, *patterns, *conditions, live);
  }
  // Takes a place in the garage, counted from 0, not a carID. A place beyond the end throws.
  const CarProps& Bike(size_t place) { return *storage->InGarage().at(place); }

  engine::Resources resources{engine::Resources::FindFolder("assets")};
  std::optional<UnlockedPatterns> patterns;
  WinConditions level;
  std::optional<MissionManager> missions;
  std::optional<ConditionsProgress> conditions;
  std::optional<CarStorage> storage;
};

TEST_F(Garage, sells_bikes_and_upgrades_and_saves_them) {
  EXPECT_TRUE(storage->Has(Bike(0)));
  storage->Buy(Bike(1));
  EXPECT_FALSE(storage->Has(Bike(1))) << "the player has no money yet";
  now->stats.AddCurrency(5000, Currency::Regular);
  storage->Buy(Bike(1));
  // The second purchase must change nothing: 4000 of the 5000 are gone, the price of one bike.
  storage->Buy(Bike(1));
  EXPECT_EQ(now->stats.RegularCurrency(), 1000);
  storage->Upgrade(Bike(1), CarParametr::Speed);
  // This bike was not bought. The purse falls from 1000 to 600, which pays for the step of Bike(1)
  // alone.
  storage->Upgrade(Bike(2), CarParametr::Speed);
  EXPECT_EQ(now->stats.RegularCurrency(), 600);
  Open();
  EXPECT_EQ(&storage->Selected(), &Bike(1));
  EXPECT_EQ(storage->Level(Bike(1), CarParametr::Speed), Bike(1).Base.Speed + 1);
  EXPECT_EQ(now->stats.RegularCurrency(), 600);
}

TEST_F(Garage, shows_no_old_news_after_a_restart) {
  EXPECT_FALSE(storage->HasNews(Bike(0)));
  // By the ladder of prices tested below, 500 pays for a first step of Speed (400) or Handling
  // (500). What MarkOffersSeen notes must reach the save, or the news would return after Open.
  now->stats.AddCurrency(500, Currency::Regular);
  EXPECT_TRUE(storage->HasNews(Bike(0))) << "enough for an upgrade";
  storage->MarkOffersSeen(Bike(0));
  Open();
  EXPECT_FALSE(storage->HasNews(Bike(0)));
  now->stats.AddCurrency(500, Currency::Regular);
  EXPECT_TRUE(storage->HasNews(Bike(0))) << "enough for another upgrade";
}

/// Compares the bars on the bikes' cards in the garage.
TEST_F(Garage, a_dearer_bike_has_more_bars_and_the_second_bike_beats_upgrades_for_its_price) {
  using enum CarParametr;
  const auto bars = [&](const CarProps& bike) {
    return storage->Level(bike, Speed) + storage->Level(bike, Handling) +
           storage->Level(bike, Armor);
  };
  for (size_t place = 1; place < storage->InGarage().size(); ++place) {
    EXPECT_GT(Bike(place).carCost, Bike(place - 1).carCost);
    EXPECT_GT(bars(Bike(place)), bars(Bike(place - 1))) << place;
    EXPECT_GT(storage->Level(Bike(place), Speed), storage->Level(Bike(place - 1), Speed)) << place;
  }
  now->stats.AddCurrency(Bike(1).carCost, Currency::Regular);
  // Spends the price of Bike(1) on the cheapest step each time. With 4000 and the ladder prices
  // below, this buys seven steps for 3550. The remaining 450 is too little for another, so the
  // other rounds change nothing.
  for (int step = 0; step < 20; ++step)
    storage->Upgrade(Bike(0), std::ranges::min({Speed, Handling, Armor}, {}, [&](CarParametr what) {
                       return storage->UpgradeCost(Bike(0), what);
                     }));
  EXPECT_GT(bars(Bike(1)), bars(Bike(0)));
}

TEST_F(Garage, upgrade_prices_rise_up_to_the_last_one) {
  now->stats.AddCurrency(1'000'000, Currency::Regular);
  // The 20 steps cost 16,400 in all, so the money cannot run out. Each price is read before its
  // step is bought; a step that failed would shift the prices after it.
  const std::pair<CarParametr, std::vector<int>> ladders[] = {
      {CarParametr::Speed, {400, 400, 450, 550, 650, 750, 950}},
      {CarParametr::Handling, {500, 600, 650, 750, 800, 1350}},
      {CarParametr::Armor, {650, 750, 850, 950, 1050, 1600, 1750}}};
  for (const auto& [what, prices] : ladders) {
    for (const int price : prices) {
      EXPECT_EQ(storage->UpgradeCost(Bike(0), what), price);
      storage->Upgrade(Bike(0), what);
    }
    EXPECT_TRUE(storage->IsAtTop(Bike(0), what));
  }
}

TEST_F(Garage, upgrade_prices_hardly_rise_after_the_eleventh) {
  const auto pay = [&](int step) {
    // Writes the save directly, then reopens the garage to read it. These step counts lie beyond
    // the top of this bike, yet UpgradeCost still gives a price.
    now->archive.Save(CarsData_List{.carsDATA = {{.carID = 0, .Steps = {step, step, step}}}});
    Open();
    return std::array{storage->UpgradeCost(Bike(0), CarParametr::Speed),
                      storage->UpgradeCost(Bike(0), CarParametr::Handling),
                      storage->UpgradeCost(Bike(0), CarParametr::Armor)};
  };
  EXPECT_EQ(pay(10), (std::array{1900, 2100, 2450}));
  // From 10 to 11 steps the price of Armor even falls by 50. From 11 to 13 each part gets dearer
  // by just 50.
  EXPECT_EQ(pay(11), (std::array{2000, 2150, 2400}));
  EXPECT_EQ(pay(13), (std::array{2050, 2200, 2450}));
}

TEST_F(Garage, the_last_upgrade_of_a_bike_counts_for_missions) {
  // The condition is added after the progress object was built, so that object has to see later
  // changes to the level's list.
  ComplitionCondition& whole = level.Conditions().emplace_back();
  whole.Kind = MissionEventKind::AllUpgradeAnyCarOnMax;
  whole.Target = 1;
  for (const CarParametr what : {CarParametr::Speed, CarParametr::Handling, CarParametr::Armor})
    while (!storage->IsAtTop(Bike(0), what)) {
      EXPECT_FALSE(level.Conditions().back().IsReached());
      storage->UpgradeForFree(Bike(0), what);
    }
  EXPECT_TRUE(level.Conditions().back().IsReached());
}

TEST_F(Garage, of_two_bikes_of_one_type_the_selected_one_is_ridden) {
  auto& bikes = resources.Load<CarStorageData>("Car Storage")->_carProps;
  // The type alone no longer tells these two bikes apart, so Ridden has to go by the selection.
  // Buying Bike(1) selects it.
  bikes[1].Type = bikes[0].Type;
  live.SetPlayer(std::make_unique<game::PlayerData>());
  now->stats.AddCurrency(5000, Currency::Regular);
  storage->Buy(Bike(1));
  EXPECT_EQ(&storage->Ridden(), &Bike(1));
}

TEST_F(Garage, paints_a_bike_only_in_unlocked_colours) {
  storage->Paint(Bike(0), 2);
  EXPECT_EQ(storage->PatternOf(Bike(0)), 0);
  patterns->Unlock(Bike(0).carID, 2);
  storage->Paint(Bike(0), 2);
  Open();
  EXPECT_EQ(storage->PatternOf(Bike(0)), 2);
}

/// Compares the lowest reward of a run with the price of the next upgrade.
TEST_F(Garage, the_player_can_buy_an_upgrade_after_each_of_the_first_ten_runs) {
  // Gems that a player always gets for a run, even for a lost one.
  constexpr int LeastReward = 900;
  for (int run = 1; run <= 10; ++run) {
    now->stats.AddCurrency(LeastReward, Currency::Regular);
    const int before = now->stats.RegularCurrency();
    // Tries one step for each part. After the first run, 900 pays for Speed (400) and Handling
    // (500). After the second, Speed takes 400 and the other 500 is kept for the next run.
    for (const CarParametr what : {CarParametr::Speed, CarParametr::Handling, CarParametr::Armor})
      storage->Upgrade(storage->Selected(), what);
    ASSERT_LT(now->stats.RegularCurrency(), before) << "after run " << run;
  }
}

/// What a bike with certain upgrades reaches on a flat road. The ride is always the same.
struct Ridden {
  float soon = 0;    // m ridden in the first 4 s
  float top = 0;     // top speed, m/s
  float health = 0;  // share of the health that is left after a hit
  float slow = 0;    // speed 2 s after the player has let go, m/s
};
// The order matters: the parts are improved once the bike is on the stage, and the hit comes last,
// when the speeds have been read. The test applies the damage multiplier itself, because
// ApplyDamage gets plain points, while Value returns a share.
Ridden Ride(const CarLevels& levels) {
  ride::RaceStage stage;
  stage.Put();
  auto& resources = stage.game.services.Get<engine::Resources>();
  Improve(*stage.moto, *resources.Load<UpgradesList>("StaticData/Classic/Upgrades"), levels);
  stage.input.Press(engine::Vector2{720, 600});
  Ridden result;
  stage.Pass(4);
  result.soon = stage.bike->body->Position().z;
  stage.Pass(21);
  result.top = stage.Speed();
  stage.input.Release();
  stage.Pass(2);
  result.slow = stage.Speed();
  const auto health = stage.moto->Get<game::Health>();
  health->ApplyDamage(30 * stage.moto->Get<game::DamageReciver>()->trafficDamageMultiplier);
  result.health = health->Value();
  return result;
}

TEST(PartUpgrades, are_felt_on_the_road) {
  const Ridden bare = Ride({}), third = Ride({.Speed = 3}), last = Ride({.Speed = 8});
  EXPECT_GT(third.soon, bare.soon + 1);
  EXPECT_NEAR(third.top - bare.top, 4.5f, 0.7f);
  EXPECT_GT(last.soon, third.soon + 1);
  // Together with the third level this comes to about 1.5 m/s for each level of Speed: 4.5 / 3 and
  // 12 / 8.
  EXPECT_NEAR(last.top - bare.top, 12, 1);
  EXPECT_NEAR(bare.health, 0.7f, 0.01f);
  // At level 8 a third of the damage is left: the hit takes 0.1 of the health instead of 0.3.
  EXPECT_NEAR(Ride({.Armor = 8}).health, 0.9f, 0.01f);
  const Ridden handy = Ride({.Handling = 8});
  EXPECT_NEAR(handy.top, bare.top, 1);
  EXPECT_LT(handy.slow, bare.slow - 10);
}

TEST(Knocks, wear_out_the_part_that_was_hit_and_harder_hits_wear_it_out_more) {
  const engine::Vector3 ahead{0, 0, 1}, front{1.3f, 0, 1}, rear{-1.3f, 0, -3};
  const struct {
    engine::Vector3 from;
    float speed;
    std::optional<BikePart> worn;
    int stages;
  } cases[] = {{ahead, 8, std::nullopt, 0},
               {ahead, 20, BikePart::Engine, 1},
               {ahead, 30, BikePart::Engine, 2},
               {front, 6, BikePart::FrontWheel, 1},
               {rear, 60, BikePart::RearWheel, 3}};
  for (const auto& test : cases) {
    Wear wear;
    std::vector<BikePart> worn;
    if (test.worn) worn.push_back(*test.worn);
    EXPECT_EQ(wear.Knock(test.from, test.speed), worn);
    if (!test.worn) continue;
    EXPECT_EQ(wear.StageOf(*test.worn), test.stages);
    EXPECT_FALSE(wear.IsWrecked());
    // With the knock above, this makes Wear::Wrecked knocks from one side: enough to wreck the
    // engine, but not a wheel.
    for (int i = 1; i < Wear::Wrecked; ++i) wear.Knock(test.from, test.speed);
    EXPECT_EQ(wear.IsWrecked(), test.worn == BikePart::Engine)
        << "a wheel breaks only after hits from both sides";
    // Mirrors the knock to the other side of the bike. For the engine this changes nothing,
    // because its x is 0.
    const engine::Vector3 otherSide{-test.from.x, 0, test.from.z};
    for (int i = 1; i < Wear::Wrecked; ++i) wear.Knock(otherSide, test.speed);
    EXPECT_TRUE(wear.IsWrecked());
    wear.Repair();
    EXPECT_FALSE(wear.IsWrecked());
  }
  Wear wear;
  EXPECT_EQ(wear.Knock({0.5f, 0, 4.4f}, 50.5f).size(), 2) << "a head-on car damages a wheel, too";
}

TEST(Knocks, wear_out_nothing_if_they_come_from_the_police_and_repairs_mend_the_parts) {
  game::WholeGame game(
      {.hasPilot = true,
       .scene = "ClassicSplash/Normal",
       .settings = [](engine::SettingsStore& settings) { settings.SetInt("LaunchCount", 3); }});
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60));
  auto& run = game.Get<classic::Run>();
  const auto health = game.race.player->Get<game::Health>();
  int stage = 0;            // damage of the engine
  bool isAbsorbed = false;  // true if a booster absorbs the hit
  const auto damage = run.object->GetInChildren<CarDamage>();
  damage->DamageRecived.Add(&stage, [&](BikePart part, int now) {
    if (part == BikePart::Engine) stage = now;
  });
  auto& other = game.game.world.Create("Other");
  // Rams the player from 3 m ahead at 50 m/s. The engine wears when a loss of health goes with the
  // contact, so an absorbed hit sends the contact alone.
  const auto ram = [&] {
    other.transform.SetPosition(game.race.player->transform.Position() + 3.f * engine::Forward);
    const engine::Contact::Point point{other.transform.Position(), -engine::Forward};
    game.race.player->Get<game::CollisionObserver>()->ColliderEnter(
        {.object = other, .relativeVelocity = {0, 0, -50}, .contacts = {&point, 1}});
    if (!isAbsorbed) health->ApplyDamage(10);
    return stage;
  };
  isAbsorbed = true;
  EXPECT_EQ(ram(), 0);
  isAbsorbed = false;
  // No frame runs before the pop_back below, so the entry that it removes is still this one.
  run.police.push_back(other);
  EXPECT_EQ(ram(), 0) << "nor do they bring back an earlier crash that a booster has absorbed";
  run.police.pop_back();
  EXPECT_EQ(ram(), 2);
  health->Heal(0.05f);
  EXPECT_EQ(stage, 1);
  // A marker that no report sets. It shows whether Repair reports the engine again, which it must
  // not do.
  stage = -1;
  damage->Repair();
  EXPECT_EQ(stage, -1) << "the panel still shows the last scratch, and blinks as it goes";
}

TEST(DamagePanel, slides_in_after_a_hit_and_leaves_again) {
  app::Game game({.assets = "assets", .scene = "ClassicSplash"});
  engine::Input input;
  game.services.AddInstance(input);
  engine::Ref<CarDamage> damage;
  auto& run = game.world.Create("Run", [&](engine::SceneObject& object) {
    damage = DrawCarDamage(object);
    DrawDamagePanel(engine::Screen(object.Child("Hud")), *damage);
  });
  const auto panel = run.Find("Hud/Damage")->Get<engine::Rectangle>();
  // Read before the next frame runs, while the panel still has the place where it was drawn.
  const float home = panel->place.position.x;
  // Runs frames until the real time is used up, so it may run over by part of a frame.
  const auto placeAfter = [&](double seconds) {
    for (double left = seconds; left > 0; left -= engine::Time::RealDelta())
      game.world.Frame(false);
    return panel->place.position.x;
  };
  EXPECT_LT(placeAfter(1), home - 400);
  damage->DamageRecived(BikePart::Engine, 1);
  EXPECT_NEAR(placeAfter(1), home, 1);
  EXPECT_LT(placeAfter(4), home - 400);
}

}  // namespace
}  // namespace classic
