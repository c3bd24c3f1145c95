// Shows and hides the boxing gloves and bats in the rider's hands. The bike's animator calls these
// functions during a blow.
#pragma once
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"

namespace game {

class PersonageControl;
class PersonageOnGameMotoSpawner;

class FightAnimationEvents : public engine::Component {
 public:
  static constexpr int Left = -1, Right = 1;

  // --- set by the template
  engine::Animation<"ForceStop"> animator;
  engine::Ref<PersonageOnGameMotoSpawner> spawner;

  /// False for a punch with the bare fist, so that no boxing glove appears.
  bool UseShortWeapon = false;

  engine::Ref<game::PersonageControl> PersonageControl() const;

  void ShowBoxHand(int side);
  void HideBoxHand(int side);
  void ShowBita(int side);
  void HideBita(int side);
  void HideAll();
  void DisableForceStop();
};

}  // namespace game
