// Plays a rider's punches and kicks, and reports when they land. The animator moves points on the
// bike, which the rider's hands and feet follow. Part of every bike in a race.
//
//   animation->LeftKicked.Add(this, &PlayerFightingBehaviour::LeftKicked);
//   animation->LeftAttack(game::AttackTypeId::Punch);
#pragma once
#include "data/balance_static_data.h"
#include "engine/animation/animation.h"
#include "engine/render/particle_system.h"
#include "engine/scene/scene.h"

namespace game {

class FightAnimationEvents;
class MotoBikerSitPosition;
class StaticDataService;

class FightAnimation : public engine::Component {
 public:
  // --- set by the template
  engine::Animation<"Arm_Left", "Arm_Right", "Leg_Left", "Leg_Right", "Bita_Left", "Bita_Right",
                    "Damage_Left", "Damage_Right", "ForceStop", "Turn", "Wait">
      animator;
  engine::Ref<FightAnimationEvents> animationEvents;
  engine::Ref<engine::ParticleSystem> flash;  // shown where a blow hits this rider

  /// The seat of the rider whom the blow should hit, set by the attacker. Hands and feet strike in
  /// this direction. Empty again after the blow.
  engine::Ref<MotoBikerSitPosition> target;
  /// How far apart the two bikes should ride when the present blow lands, m.
  float reach = 0;

  void Constructor(StaticDataService& staticData);

  /// These functions start a blow. Pushes have no animation, so they throw an error.
  void LeftAttack(AttackTypeId typeId) { Attack(typeId, true); }
  void RightAttack(AttackTypeId typeId) { Attack(typeId, false); }
  /// Plays the animation of a rider who was hit, and shows a flash. `side` says where the blow came
  /// from: -1 is left, 1 is right.
  void Damage(float side);
  /// Stops the blow before it lands. The hands return to the handlebars.
  void ForceStop();
  /// Returns how many seconds a blow takes until it lands.
  float KickTime(AttackTypeId typeId) const;

  /// Reported at the moment when a blow lands.
  engine::Event<AttackTypeId> LeftKicked, RightKicked;

 private:
  using Kicked = engine::Event<AttackTypeId>;
  void Attack(AttackTypeId typeId, bool isLeft);
  engine::Routine Kick(AttackTypeId typeId, Kicked kicked);
  engine::Routine ForgetTarget();

  StaticDataService* _staticData = nullptr;
  engine::Routine _currentDelayCall;
};

}  // namespace game
