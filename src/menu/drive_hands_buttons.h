// Two buttons in the settings that choose on which side of the road the player drives. They only
// work between races. When the settings close, the level behind them is loaded again. Otherwise its
// texts would be mirrored.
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
  engine::Ref<LabelButton> leftButton, rightButton;  // drive on the left or on the right
  engine::Ref<engine::Button> closeButton;           // closes the window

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
