#include "finish/lose_game_window.h"

#include "data/i_static_data_service.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "data/static_data.h"
#include "race/race.h"
#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void LoseGameWindow::Constructor(ILevelDescriptionService& levels,
                                 IPersistenceProgressService& progress,
                                 IStaticDataService& staticData, Race& race) {
  _descriptionService = &levels;
  _progress = &progress;
  _staticData = &staticData;
  _race = &race;
}

/// A rival who rides on to the gate decides nothing any more.
void LoseGameWindow::Initialize() {
  _race->End(RaceResult::Lost, 0);
  garageButton->SetActive(LeadsToGarage());
}

/// Not before the player knows it, and not out of the lessons that teach him to ride.
bool LoseGameWindow::LeadsToGarage() const {
  const int level = _progress->Player().Progress.Level;
  if (level < _staticData->Balance().Gameplay.FirstGarageAppearance) return false;
  const auto type = _descriptionService->ForLevel(level).LevelTypeId;
  return type != LevelTypeId::TapTutorial && type != LevelTypeId::DragTutorial;
}

}  // namespace game
