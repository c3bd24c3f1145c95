// Two buttons in the settings. With them the player chooses to drive on the left or on the right
// side of the road. They are hidden during a race. If the side has changed, the level is loaded
// again when the settings close.
#pragma once
#include "engine/scene/scene.h"
#include "ui/kit/kit.h"

namespace game {

class GameStateMachine;
class PersistenceProgressService;
class RHDFlipper;
class Race;

class DriveHandsButtons : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<LabelButton> leftButton, rightButton;  // choose the side of the road
  engine::Ref<engine::Button> closeButton;           // closes the settings

  void Constructor(RHDFlipper& mirror, const Race& race, PersistenceProgressService& progress,
                   GameStateMachine& machine);

 protected:
  void OnStart() override;

 private:
  void Choose(bool isLeft);
  void Show();
  void LoadAnew();

  RHDFlipper* _mirror = nullptr;
  const Race* _race = nullptr;
  PersistenceProgressService* _progress = nullptr;
  GameStateMachine* _machine = nullptr;
  bool _wasLeft = false;
};

}  // namespace game
