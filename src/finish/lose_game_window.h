// The race is lost. What is left is to try again, or to look for a better bike.
#pragma once
#include <string>

#include "ui/window_base.h"

namespace game {

class IGarageService;
class ILevelDescriptionService;
class Race;

class LoseGameWindow : public WindowBase {
 public:
  // Set by the template.
  engine::Ref<engine::SceneObject> garageButton;
  engine::Ref<engine::Text> reason;

  /// Told right after it opened, if a rival was faster.
  void NameWinner(const std::string& name) { reason->Say("{0} was first at the gate", name); }

  void Constructor(ILevelDescriptionService& levels, IGarageService& garage, Race& race);

 protected:
  void Initialize() override;

 private:
  bool LeadsToGarage() const;

  ILevelDescriptionService* _descriptionService = nullptr;
  IGarageService* _garage = nullptr;
  Race* _race = nullptr;
};

}  // namespace game
