// The window after a lost race. The player can try again or upgrade the bike.
#pragma once
#include <string>

#include "ui/window_base.h"

namespace game {

class GarageService;
class ISaveLoadService;
class LevelDescriptionService;
class Race;
class UpgradeService;

class LoseGameWindow : public WindowBase {
 public:
  // Set by the template.
  engine::Ref<engine::SceneObject> garageButton;  // leads to the lobby
  engine::Ref<engine::SceneObject> upgradeButton;
  engine::Ref<engine::Text> reason;

  /// Shows who has won. Call it right after the window has opened. `wayLeft` is how many metres the
  /// player was from the finish.
  void NameWinner(const std::string& name, int wayLeft) {
    reason->Say("{0} won. You were {1} m from the finish", name, wayLeft);
  }

  void Constructor(LevelDescriptionService& levels, GarageService& garage, Race& race,
                   UpgradeService& upgrades, ISaveLoadService& saving);

 protected:
  void Initialize() override;

 private:
  bool LeadsToGarage() const;
  /// True if there are upgrades left for the player's bike.
  bool HasStepsLeft() const;
  void SayHowFar();

  LevelDescriptionService* _descriptionService = nullptr;
  GarageService* _garage = nullptr;
  Race* _race = nullptr;
  UpgradeService* _upgrades = nullptr;
  ISaveLoadService* _saving = nullptr;
};

}  // namespace game
