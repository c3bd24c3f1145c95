#include "shop/personage_service.h"

#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"
#include "data/static_data.h"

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
