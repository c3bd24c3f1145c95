/*
 * Reads and writes the selected personage directly in the player's progress and looks up its
 * details in the static data. The service keeps no copy of the selection, so each call sees the
 * current one.
 */
#include "economy/personage_service.h"

#include "core/persistence/i_persistence_progress_service.h"
#include "core/persistence/player_data.h"
#include "core/static_data/static_data.h"

namespace economy {

core::PersonageID PersonageService::SelectedID() const {
  return _progress.Player().Personages.Selected;
}
const core::PersonageStaticData& PersonageService::SelectedPersonageInfo() const {
  return PersonageInfo(SelectedID());
}
const core::PersonageStaticData& PersonageService::PersonageInfo(core::PersonageID id) const {
  return _staticData.ForPersonage(id);
}
void PersonageService::SelectPersonage(core::PersonageID id) {
  _progress.Player().Personages.Selected = id;
}

}  // namespace economy
