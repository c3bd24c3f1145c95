// A row of the settings: two buttons that choose the side of the road to drive on. Available only
// between races. When the window closes, the level behind it is loaded again, so that the texts in
// it are not mirrored.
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
