// Plays a rider's punches and kicks, and reports when they land. The bike's animator moves the
// points that the rider's hands and feet follow. Part of every race bike.
//
//   animation->LeftKicked.Add(this, &PlayerFightingBehaviour::LeftKicked);
//   animation->LeftAttack(game::AttackTypeId::Punch);
#pragma once
#include <cmath>

#include "data/balance_static_data.h"
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"

namespace game {

class FightAnimationEvents;
class StaticDataService;

class FightAnimation : public engine::Component {
 public:
  // --- set by the template
  engine::Animation<"Arm_Left", "Arm_Right", "Leg_Left", "Leg_Right", "Bita_Left", "Bita_Right",
                    "Damage", "ForceStop", "Turn", "Wait">
      animator;
  engine::Ref<FightAnimationEvents> animationEvents;

  void Constructor(StaticDataService& staticData);

  /// Start a blow. Throw an exception for a push, because a push has no animation. `within` is how
  /// long the target stays in reach, s. The blow speeds up to land in time.
  void LeftAttack(AttackTypeId typeId, float within = INFINITY);
  void RightAttack(AttackTypeId typeId, float within = INFINITY);
  /// Plays the animation of a rider who was hit.
  void Damage();
  /// Stops the blow before it lands, and puts the hands back on the handlebars.
  void ForceStop();
  /// Returns the seconds from the start of a blow until it lands.
  float KickTime(AttackTypeId typeId) const;

  /// Report the moment when a blow lands.
  engine::Event<AttackTypeId> LeftKicked, RightKicked;

 private:
  using Kicked = engine::Event<AttackTypeId>;
  void Attack(AttackTypeId typeId, bool isLeft, float within);
  engine::Routine Kick(AttackTypeId typeId, float delay, Kicked kicked);

  StaticDataService* _staticData = nullptr;
  engine::Routine _currentDelayCall;
};

}  // namespace game
