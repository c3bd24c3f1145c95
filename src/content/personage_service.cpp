/*
 * Turns the saved choice of rider into an ID and its static data, with CombinedSkin as the
 * fallback.
 */
#include "content/personage_service.h"

#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

PersonageID PersonageService::SelectedID() const {
  constexpr PersonageID DefaultPersonage = PersonageID::CombinedSkin;
  // Comes before Player() is read, so a call made before the progress is loaded gets the default.
  if (!_progress.IsLoaded()) return DefaultPersonage;
  const PersonageID saved = _progress.Player().Personages.Selected;
  return _staticData.Tables().personages.Find(saved) ? saved : DefaultPersonage;
}
const PersonageStaticData& PersonageService::SelectedPersonageInfo() const {
  return _staticData.ForPersonage(SelectedID());
}

}  // namespace game
