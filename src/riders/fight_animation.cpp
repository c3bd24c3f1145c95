#include "riders/fight_animation.h"

#include <stdexcept>

#include "data/static_data_service.h"
#include "riders/fight_animation_events.h"

namespace game {

void FightAnimation::Constructor(StaticDataService& staticData) {
  _staticData = &staticData;
}

/// The animations take one second until a blow lands. This plays them faster, so that they take as
/// long as KickTime says.
void FightAnimation::Attack(AttackTypeId typeId, bool isLeft) {
  animator.SetSpeed(1 / KickTime(typeId));
  if (animationEvents) animationEvents->UseShortWeapon = typeId != AttackTypeId::Punch;
  animator.SetBool("ForceStop", false);
  constexpr float ArmsReach = 0.93f, LegsReach = 0.92f, BatsReach = 1.3f;  // m
  reach = ArmsReach;
  switch (typeId) {
    case AttackTypeId::Kick:
      reach = LegsReach;
      isLeft ? animator.Play("Leg_Left") : animator.Play("Leg_Right");
      break;
    case AttackTypeId::WeaponFar:
      reach = BatsReach;
      isLeft ? animator.Play("Bita_Left") : animator.Play("Bita_Right");
      break;
    default:
      isLeft ? animator.Play("Arm_Left") : animator.Play("Arm_Right");
  }
  _currentDelayCall.Stop();
  // Passes a copy of the event, so that a listener that subscribes during this blow only hears the
  // next one.
  _currentDelayCall = Kick(typeId, isLeft ? LeftKicked : RightKicked);
}

engine::Routine FightAnimation::Kick(AttackTypeId typeId, Kicked kicked) {
  co_await engine::Seconds(KickTime(typeId));
  animator.SetSpeed(1);
  kicked(typeId);
  _currentDelayCall = ForgetTarget();
}

engine::Routine FightAnimation::ForgetTarget() {
  constexpr float ReturnTime = 0.5f;  // hands and feet are back on the bike after this time, s
  co_await engine::Seconds(ReturnTime);
  target = nullptr;
}

void FightAnimation::Damage(float side) {
  constexpr float BodyRadius = 0.42f;  // m
  engine::Vector3 place = flash->transform.LocalPosition();
  place.x = side * BodyRadius;
  flash->transform.SetLocalPosition(place);
  flash->Rewind();
  flash->Play();
  animator.SetSpeed(1);
  animator.SetBool("ForceStop", false);
  side < 0 ? animator.Play("Damage_Left") : animator.Play("Damage_Right");
}

void FightAnimation::ForceStop() {
  _currentDelayCall.Stop();
  animator.SetSpeed(1);
  animator.SetBool("ForceStop", true);
  _currentDelayCall = ForgetTarget();
}

float FightAnimation::KickTime(AttackTypeId typeId) const {
  if (typeId == AttackTypeId::Push) throw std::out_of_range("typeId: a push is no blow");
  return _staticData->Balance().Gameplay.Fighting.SideKick.ReactionOn(typeId).KickTime;
}

}  // namespace game
