// Two buttons, one of them lit: on which side of the road one drives. A row of the settings, there
// only between two races: as the window closes, the level behind it is loaded anew, and all that is
// written on it can be read.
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
  engine::Ref<LabelButton> leftButton, rightButton;  // one drives on this side
  engine::Ref<engine::Button> closeButton;           // of the window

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
