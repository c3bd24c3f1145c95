#include "social/name_service.h"

#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"
#include "data/static_data.h"

namespace social {

NameService::NameService(core::IStaticDataService& staticData,
                         core::IPersistenceProgressService& progress)
    : _progress(progress), _generator(staticData.RawNames()) {}

std::string NameService::RandomName() {
  _generator.SetUnallowableNames({_progress.Player().Profile.Name});
  return _generator.Generate(1).front();
}

}  // namespace social
