#include "data/install.h"

#include "data/campaign_lists.h"
#include "data/firebase_parameters.h"
#include "data/level_description_service.h"
#include "data/static_data_service.h"
#include "engine/container/container.h"
#include "engine/content/resources.h"

namespace game {

namespace {

template <class Record>
const Record& Load(engine::Resources& resources) {
  const auto name = engine::ShortTypeName<Record>();
  if (const Record* record = resources.Load<Record>(name)) return *record;
  throw engine::ContentError(std::string(name) + ".json is missing");
}

/// The older game's lists of levels stand in files of their own.
std::unique_ptr<legacy::FirebaseParameters> MakeParameters(engine::Container& services) {
  auto& resources = services.Get<engine::Resources>();
  return std::make_unique<legacy::FirebaseParameters>(
      legacy::CampaignResources{.levelLengths = Load<legacy::LevelLengths>(resources).Lenghts,
                                .bonusRewards = Load<legacy::BonusRewards>(resources).Rewards});
}

}  // namespace

void InstallData(engine::Container& services) {
  // Whatever is wrong with them stops the start before anything else exists.
  services.Add<StaticDataService>().Eager();
  services.Add<LevelDescriptionService>();
  services.Add<legacy::FirebaseParameters>(MakeParameters);
}

}  // namespace game
