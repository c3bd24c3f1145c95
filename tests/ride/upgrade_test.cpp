// What the player buys for his bike is felt on the road.
#include "data/balance_static_data.h"
#include "garage/garage_service.h"
#include "garage/upgrade_service.h"
#include "race_fixture.h"

namespace {

class BoughtUpgrades : public ride::Race {};

TEST_F(BoughtUpgrades, a_faster_bike_starts_its_nitro_with_less_in_the_tank) {
  auto& garage = game.services.Get<game::IGarageService>();
  garage.TakeMotoForFree(game::MotoTypeId::Cross, true);
  const auto needed = [&] {
    Put();
    return moto->Get<game::Nitro>()->NormalizedCountToStart();
  };
  const float before = needed();
  game.services.Get<game::IUpgradeService>().Speed().FreeUpgrade(game::MotoTypeId::Cross);
  EXPECT_NEAR(needed() / before, (1 - 0.05f) / (1 - 0.025f), 1e-4);

  const auto nitro = moto->Get<game::Nitro>();
  nitro->CanUseNitro = true;
  const float points = needed() * 10;  // of which ten fill the tank
  nitro->Add(points * 0.9f);
  EXPECT_FALSE(nitro->IsEnoughCount());
  nitro->Add(points * 0.2f);
  EXPECT_TRUE(nitro->IsEnoughCount());
}

/// What the ride is like after so many bought steps.
struct Ride {
  float topSpeed = 0;    // m/s
  float afterStart = 0;  // m, three seconds after an excellent start
  float nitroTime = 0;   // s, with a full tank
  float nitroSpeed = 0;  // m/s, a second after it was lit
};

TEST(BoughtSteps, each_of_them_is_felt_on_the_road) {
  const auto ride = [](game::items::Upgrades steps) {
    ride::RaceStage stage;
    auto& services = stage.game.services;
    services.Get<game::IGarageService>().TakeMotoForFree(game::MotoTypeId::Cross, true);
    services.Get<game::IGarageService>().GetBoughtCar(game::MotoTypeId::Cross).Upgrades = steps;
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
  const game::balance::UpgradeStep step = ride::GameStage()
                                              .game.services.Get<game::IStaticDataService>()
                                              .Balance()
                                              .Gameplay.UpgradeStep;
  const float nitroTime = step.Tank * 0.075f / 0.5f;  // s
  const Ride bare = ride({});
  float worth = 0;  // of all steps so far, in first ones
  for (int steps = 1; steps <= 2; ++steps) {
    worth += steps == 1 ? 1 : step.Next;
    EXPECT_NEAR(ride({.Speed = steps}).topSpeed - bare.topSpeed, step.TopSpeed * worth, 0.5f)
        << steps;
    EXPECT_GT(ride({.Handle = steps}).afterStart - bare.afterStart, 1.5f * worth) << steps;
    const Ride burning = ride({.Nitro = steps});
    EXPECT_NEAR(burning.nitroTime - bare.nitroTime, nitroTime * worth, 0.1f) << steps;
    EXPECT_GT(burning.nitroSpeed - bare.nitroSpeed, 0.2f * worth) << steps;
  }
}

}  // namespace
