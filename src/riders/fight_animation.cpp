#include "riders/fight_animation.h"

#include <fmt/format.h>

#include "data/i_static_data_service.h"
#include "riders/fight_animation_events.h"

namespace game {

void FightAnimation::Constructor(IStaticDataService& staticData) {
  _staticData = &staticData;
}

void FightAnimation::LeftAttack(AttackTypeId typeId) {
  Attack(typeId, true);
}
void FightAnimation::RightAttack(AttackTypeId typeId) {
  Attack(typeId, false);
}

void FightAnimation::Attack(AttackTypeId typeId, bool isLeft) {
  const float delay = KickTime(typeId);
  if (animationEvents) animationEvents->UseShortWeapon = typeId != AttackTypeId::Punch;
  animator.SetBool("ForceStop", false);
  switch (typeId) {
    case AttackTypeId::Kick:
      isLeft ? animator.Play("Leg_Left") : animator.Play("Leg_Right");
      break;
    case AttackTypeId::WeaponFar:
      isLeft ? animator.Play("Bita_Left") : animator.Play("Bita_Right");
      break;
    default:
      isLeft ? animator.Play("Arm_Left") : animator.Play("Arm_Right");
  }
  _currentDelayCall.Stop();
  // Only those who listen now hear of it.
  _currentDelayCall = Kick(typeId, delay, isLeft ? LeftKicked : RightKicked);
}

engine::Routine FightAnimation::Kick(AttackTypeId typeId, float delay, Kicked kicked) {
  co_await engine::Seconds(delay);
  kicked(typeId);
}

void FightAnimation::Damage() {
  animator.SetBool("ForceStop", false);
  animator.Play("Damage");
}

void FightAnimation::ForceStop() {
  _currentDelayCall.Stop();
  animator.SetBool("ForceStop", true);
}

float FightAnimation::KickTime(AttackTypeId typeId) const {
  if (typeId != AttackTypeId::Push)
    for (const auto& reaction : _staticData->Balance().Gameplay.Fighting.SideKick.Reactions.Vle)
      if (reaction.AttackTypeId == typeId) return reaction.KickTime;
  throw std::out_of_range(fmt::format("typeId: nobody can strike with {}", int(typeId)));
}

}  // namespace game
