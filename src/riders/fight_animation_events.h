// What the blows of the bike's animator call on their way: gloves and bats appear in the rider's
// hands and vanish again.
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

  /// The next blow is struck with a boxing glove.
  bool UseShortWeapon = false;

  engine::Ref<PersonageControl> PersonageControl() const;

  void ShowBoxHand(int side);
  void HideBoxHand(int side);
  void ShowBita(int side);
  void HideBita(int side);
  void HideAll();
  void DisableForceStop();
};

}  // namespace game
