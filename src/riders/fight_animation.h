// The blows of a rider, on every race bike. It plays them on the bike's animator, which moves the
// points that the rider holds on to, and tells when a blow lands.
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

  /// A push has no blow of its own: it is an error to ask for one. The other is `within` reach, s:
  /// against somebody who rushes past he strikes faster.
  void LeftAttack(AttackTypeId typeId, float within = INFINITY);
  void RightAttack(AttackTypeId typeId, float within = INFINITY);
  /// He was hit.
  void Damage();
  /// Back to the bars; the blow no longer lands.
  void ForceStop();
  /// Seconds from the start of a blow until it lands.
  float KickTime(AttackTypeId typeId) const;

  /// When a blow lands.
  engine::Event<AttackTypeId> LeftKicked, RightKicked;

 private:
  using Kicked = engine::Event<AttackTypeId>;
  void Attack(AttackTypeId typeId, bool isLeft, float within);
  engine::Routine Kick(AttackTypeId typeId, float delay, Kicked kicked);

  StaticDataService* _staticData = nullptr;
  engine::Routine _currentDelayCall;
};

}  // namespace game
