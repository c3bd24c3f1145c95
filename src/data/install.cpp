#include "data/campaign_lists.h"
#include "data/firebase_parameters.h"
#include "data/level_description_service.h"
#include "data/static_data_service.h"
#include "engine/container/container.h"
#include "engine/content/resources.h"

namespace game {

namespace {

/// Creates the tuning values that are set in the code. Only the lengths and rewards of the classic
/// game's levels come from files.
std::unique_ptr<legacy::FirebaseParameters> MakeParameters(engine::Container& services) {
  auto& resources = services.Get<engine::Resources>();
  return std::make_unique<legacy::FirebaseParameters>(legacy::CampaignResources{
      .levelLengths = resources.Get<legacy::LevelLengths>("LevelLengths").Lenghts,
      .bonusRewards = resources.Get<legacy::BonusRewards>("BonusRewards").Rewards});
}

}  // namespace

void InstallData(engine::Container& services) {
  // Reads the static data at once, so that an error in the data stops the game at its start.
  services.Add<StaticDataService>().Eager();
  services.Add<LevelDescriptionService>();
  services.Add<legacy::FirebaseParameters>(MakeParameters);
}

}  // namespace game
