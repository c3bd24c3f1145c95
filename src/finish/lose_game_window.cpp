#include "finish/lose_game_window.h"

#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "garage/garage_service.h"
#include "garage/upgrade_service.h"
#include "race/race.h"
#include "save/i_save_load_service.h"

namespace game {

void LoseGameWindow::Constructor(LevelDescriptionService& levels, GarageService& garage, Race& race,
                                 UpgradeService& upgrades, ISaveLoadService& saving) {
  _upgrades = &upgrades;
  _descriptionService = &levels;
  _garage = &garage;
  _race = &race;
  _saving = &saving;
}

/// Ends the race, so that riders who arrive now no longer change the result. Saves the trophies
/// that this costs the player.
void LoseGameWindow::Initialize() {
  _race->End(RaceResult::Lost, 0);
  _saving->SaveProgress();
  garageButton->SetActive(LeadsToGarage());
  upgradeButton->SetActive(HasStepsLeft());
  if (reason->text.empty()) SayHowFar();  // otherwise NameWinner has set a longer text
}

void LoseGameWindow::SayHowFar() {
  if (!_race->gate || !_race->player) return;
  const float way = _race->gate->transform.Position().z - _race->player->transform.Position().z;
  if (way >= 1) reason->Say("You were {0} m from the finish", engine::RoundToInt(way));
}

bool LoseGameWindow::HasStepsLeft() const {
  const MotoTypeId moto = _garage->SelectedMoto();
  return _upgrades->Speed().IsUpgradable(moto) || _upgrades->Power().IsUpgradable(moto) ||
         _upgrades->Nitro().IsUpgradable(moto);
}

/// True if the window has a button to the garage. False until the player knows the garage, and in
/// the riding lessons.
bool LoseGameWindow::LeadsToGarage() const {
  if (!_garage->IsGarageKnown()) return false;
  const auto type = _descriptionService->ForLevel(_race->level).LevelTypeId;
  return type != LevelTypeId::TapTutorial && type != LevelTypeId::DragTutorial;
}

}  // namespace game
