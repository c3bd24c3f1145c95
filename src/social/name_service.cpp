/*
 * Draws one name at a time from a generator made from the raw names, after forbidding the name the
 * player has at that moment.
 */
#include "social/name_service.h"

#include "data/static_data.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

NameService::NameService(StaticDataService& staticData, PersistenceProgressService& progress)
    : _progress(progress), _generator(staticData.RawNames()) {}

std::string NameService::RandomName() {
  _generator.SetUnallowableNames({_progress.Player().Profile.Name});
  return _generator.Generate(1).front();
}

}  // namespace game
