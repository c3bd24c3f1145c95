// Shows that the race is lost. Offers to try again or to upgrade the bike.
#pragma once
#include <string>

#include "ui/window_base.h"

namespace game {

class GarageService;
class LevelDescriptionService;
class Race;
class UpgradeService;

class LoseGameWindow : public WindowBase {
 public:
  // Set by the template.
  engine::Ref<engine::SceneObject> garageButton;  // leads to the lobby
  engine::Ref<engine::SceneObject> upgradeButton;
  engine::Ref<engine::Text> reason;

  /// Shows the name of the rival who won. Call it right after the window has opened. `wayLeft` is
  /// the player's distance to the finish, m.
  void NameWinner(const std::string& name, int wayLeft) {
    reason->Say("{0} won. You were {1} m from the finish", name, wayLeft);
  }

  void Constructor(LevelDescriptionService& levels, GarageService& garage, Race& race,
                   UpgradeService& upgrades);

 protected:
  void Initialize() override;

 private:
  bool LeadsToGarage() const;
  /// True if the player's bike can still be upgraded.
  bool HasStepsLeft() const;
  void SayHowFar();

  LevelDescriptionService* _descriptionService = nullptr;
  GarageService* _garage = nullptr;
  Race* _race = nullptr;
  UpgradeService* _upgrades = nullptr;
};

}  // namespace game
