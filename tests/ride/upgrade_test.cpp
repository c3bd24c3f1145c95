// Tests that players can feel a bought upgrade on the road.
#include "data/balance_static_data.h"
#include "free_ride.h"
#include "garage/club_service.h"
#include "garage/garage_service.h"
#include "garage/upgrade_service.h"
#include "race_fixture.h"

namespace {

class BoughtUpgrades : public ride::Race {};

TEST_F(BoughtUpgrades, a_speed_upgrade_lets_nitro_start_with_less_in_the_tank) {
  auto& garage = game.services.Get<game::GarageService>();
  garage.TakeMotoForFree(game::MotoTypeId::Cross, true);
  const auto needed = [&] {
    Put();
    return moto->Get<game::Nitro>()->NormalizedCountToStart();
  };
  const float before = needed();
  game.services.Get<game::UpgradeService>().Speed().FreeUpgrade(game::MotoTypeId::Cross);
  EXPECT_NEAR(needed() / before, (1 - 0.05f) / (1 - 0.025f), 1e-4);

  const auto nitro = moto->Get<game::Nitro>();
  nitro->CanUseNitro = true;
  const float points = needed() * 10;  // nitro needs this many to start; a full tank has 10
  nitro->Add(points * 0.9f);
  EXPECT_FALSE(nitro->IsEnoughCount());
  nitro->Add(points * 0.2f);
  EXPECT_TRUE(nitro->IsEnoughCount());
}

/// What was measured on a ride with certain upgrades.
struct Ride {
  float topSpeed = 0;    // top speed, m/s
  float afterStart = 0;  // distance in the first three seconds after an excellent start, m
  float nitroTime = 0;   // time that a full tank of nitro lasts, s
  float nitroSpeed = 0;  // speed one second after nitro starts, m/s
};

TEST(BoughtSteps, each_upgrade_changes_the_ride) {
  const auto ride = [](game::items::Upgrades steps) {
    ride::RaceStage stage;
    auto& services = stage.game.services;
    services.Get<game::GarageService>().TakeMotoForFree(game::MotoTypeId::Cross, true);
    services.Get<game::GarageService>().GetBoughtCar(game::MotoTypeId::Cross).Upgrades = steps;
    stage.PutAsItIs();
    const auto nitro = stage.moto->Get<game::Nitro>();
    nitro->CanUseNitro = true;
    Ride result;
    stage.input.Press(engine::Vector2{720, 600});
    stage.bike->StartSpeedBoost(1.3f + stage.bike->upgrades->start_push, 3);
    stage.Pass(3);
    result.afterStart = stage.bike->body->Position().z;
    stage.Pass(17);
    result.topSpeed = stage.Speed();
    nitro->FillMax();
    nitro->Begin();
    while (nitro->IsActive() && result.nitroTime < 10) {
      stage.Pass(1 / 60.);
      result.nitroTime += 1 / 60.f;
      if (result.nitroTime < 1) result.nitroSpeed = stage.Speed();
    }
    return result;
  };
  const game::balance::UpgradeStep step =
      ride::GameStage().game.services.Get<game::StaticDataService>().Balance().Gameplay.UpgradeStep;
  // Each upgrade makes a full tank last this much longer, s.
  const float nitroTime = step.Tank * 0.075f / 0.5f;
  const Ride bare = ride({});
  float worth = 0;  // expected effect of all upgrades, as a multiple of the values in `step`
  float next = 1;   // the same for the last upgrade alone
  for (int steps = 1; steps <= 2; ++steps) {
    worth += next *= step.Rise;
    EXPECT_NEAR(ride({.Speed = steps}).topSpeed - bare.topSpeed, step.TopSpeed * worth, 0.5f)
        << steps;
    EXPECT_GT(ride({.Handle = steps}).afterStart - bare.afterStart, 1.5f * worth) << steps;
    const Ride burning = ride({.Nitro = steps});
    EXPECT_NEAR(burning.nitroTime - bare.nitroTime, nitroTime * worth, 0.1f) << steps;
    EXPECT_GT(burning.nitroSpeed - bare.nitroSpeed, 0.2f * worth) << steps;
  }
}

/// A bike with more bars in the garage must get farther. Otherwise nobody would buy it. To see all
/// distances, run `tool_bikes`.
TEST(BoughtBikes, with_more_bars_get_farther) {
  constexpr float NearlyEqual = 0.985f;  // from this share on, two distances count as equal
  ride::GameStage stage;
  auto& upgrades = stage.game.services.Get<game::UpgradeService>();
  const auto& clubs = stage.game.services.Get<game::ClubService>();
  struct Bike {
    int bars = 0;
    float way = 0;       // how far the bike gets without upgrades, m
    float withHalf = 0;  // how far the bike gets with half of all upgrades, m
  };
  std::map<game::MotoTypeId, Bike> bikes;
  for (const auto moto : stage.game.services.Get<game::GarageService>().AllMotoIds()) {
    if (clubs.GetGlobalSerial(moto) < 0) continue;
    game::items::Upgrades given;
    int game::items::Upgrades::*const kinds[] = {&game::items::Upgrades::Speed,
                                                 &game::items::Upgrades::Handle,
                                                 &game::items::Upgrades::Nitro};
    Bike& bike = bikes[moto];
    int steps = 0;
    for (size_t i = 0; i < std::size(kinds); ++i) {
      const auto& upgrade = upgrades.Of(static_cast<game::Characteristic>(i));
      bike.bars += upgrade.ValueWhenOwned(moto);
      steps += upgrade.Limit(moto) - upgrade.ValueWhenOwned(moto);
      given.*kinds[i] = upgrade.ValueWhenOwned(moto) - upgrade.Base(moto);
    }
    bike.way = ride::FreeWay(moto, given);
    game::items::Upgrades half = given;
    for (int step = 0; step < steps / 2; ++step) ++(half.*kinds[step % 3]);
    bike.withHalf = ride::FreeWay(moto, half);
    EXPECT_GT(bike.withHalf, bike.way * (1 + 0.01f * static_cast<float>(steps / 2)))
        << engine::NameOf(moto) << ": its upgrades make no difference";
  }
  for (const auto& [moto, more] : bikes)
    for (const auto& [other, less] : bikes)
      if (more.bars > less.bars)
        EXPECT_GT(more.way, less.way * NearlyEqual)
            << engine::NameOf(moto) << " is shown as better than " << engine::NameOf(other);

  constexpr size_t BikesInClub = 3;
  const auto sold = clubs.GetAllMotos();
  for (size_t next = BikesInClub; next < sold.size(); next += BikesInClub)
    for (size_t before = next - BikesInClub; before < next; ++before)
      EXPECT_GT(bikes[sold[next]].way, bikes[sold[before]].withHalf * NearlyEqual)
          << engine::NameOf(sold[next]) << " is no gain for who rides "
          << engine::NameOf(sold[before]);
}

}  // namespace
