// The race is lost. What is left is to try again, or to look for a better bike.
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
  engine::Ref<engine::SceneObject> garageButton;  // LOBBY, and beside it:
  engine::Ref<engine::SceneObject> upgradeButton;
  engine::Ref<engine::Text> reason;

  /// Told right after it opened, if a rival was faster. The player had so many metres to go.
  void NameWinner(const std::string& name, int wayLeft) {
    reason->Say("{0} was first. You were {1} m from the gate", name, wayLeft);
  }

  void Constructor(LevelDescriptionService& levels, GarageService& garage, Race& race,
                   UpgradeService& upgrades);

 protected:
  void Initialize() override;

 private:
  bool LeadsToGarage() const;
  /// The bike that he rides is not at its limit.
  bool HasStepsLeft() const;
  void SayHowFar();

  LevelDescriptionService* _descriptionService = nullptr;
  GarageService* _garage = nullptr;
  Race* _race = nullptr;
  UpgradeService* _upgrades = nullptr;
};

}  // namespace game
