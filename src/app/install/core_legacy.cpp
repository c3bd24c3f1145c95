/*
 * Binds FirebaseParameters together with the function that builds it from two lists in the
 * resources.
 */
#include "app/install/core_legacy.h"

#include "data/campaign_lists.h"
#include "data/firebase_parameters.h"
#include "engine/container/container.h"
#include "engine/content/resources.h"

namespace game::legacy {

namespace {

// The type's name is also the record's name, so renaming a record type means renaming its file. A
// missing record throws and never yields an empty list.
template <class Record>
const Record& Load(engine::Resources& resources) {
  const auto name = engine::ShortTypeName<Record>();
  if (const Record* record = resources.Load<Record>(name)) return *record;
  throw engine::ContentError(std::string(name) + ".json is missing");
}

// Needs engine::Resources in the container by the time it runs.
std::unique_ptr<FirebaseParameters> MakeParameters(engine::Container& services) {
  auto& resources = services.Get<engine::Resources>();
  return std::make_unique<FirebaseParameters>(
      CampaignResources{.levelLengths = Load<LevelLengths>(resources).Lenghts,
                        .bonusRewards = Load<BonusRewards>(resources).Rewards});
}

}  // namespace

void InstallOlderParameters(engine::Container& services) {
  services.Add<FirebaseParameters>(MakeParameters);
}

}  // namespace game::legacy
