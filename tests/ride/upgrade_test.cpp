// What the player buys for his bike is felt on the road.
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

}  // namespace
