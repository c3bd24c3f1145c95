// The race is lost. What is left is to try again, or to look for a better bike.
#pragma once
#include <string>

#include "ui/window_base.h"

namespace core {
class ILevelDescriptionService;
class IPersistenceProgressService;
class IStaticDataService;
}  // namespace core
namespace economy {
class IRaceRewardService;
}

namespace garage_ui {

class LoseGameWindow : public ui::WindowBase {
 public:
  // Set by the template.
  engine::Ref<engine::SceneObject> garageButton;
  engine::Ref<engine::Text> reason;

  /// Told right after it opened, if a rival was faster.
  void NameWinner(const std::string& name) { reason->text = name + " was first at the gate"; }

  void Constructor(core::ILevelDescriptionService& levels,
                   core::IPersistenceProgressService& progress,
                   core::IStaticDataService& staticData, economy::IRaceRewardService& reward);

 protected:
  void Initialize() override;

 private:
  bool LeadsToGarage() const;

  core::ILevelDescriptionService* _descriptionService = nullptr;
  core::IPersistenceProgressService* _progress = nullptr;
  core::IStaticDataService* _staticData = nullptr;
  economy::IRaceRewardService* _reward = nullptr;
};

}  // namespace garage_ui
