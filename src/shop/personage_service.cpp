/*
 * Reads and writes the selected figure directly in the player's progress data and looks up its
 * static data by id, so no second copy of the selection has to be kept in step.
 */
#include "shop/personage_service.h"

#include "data/static_data.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

PersonageID PersonageService::SelectedID() const {
  return _progress.Player().Personages.Selected;
}
const PersonageStaticData& PersonageService::SelectedPersonageInfo() const {
  return PersonageInfo(SelectedID());
}
const PersonageStaticData& PersonageService::PersonageInfo(PersonageID id) const {
  return _staticData.ForPersonage(id);
}
void PersonageService::SelectPersonage(PersonageID id) {
  _progress.Player().Personages.Selected = id;
}

}  // namespace game
