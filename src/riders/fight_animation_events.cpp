/*
 * Switches the props in the rider's hands on and off, and clears the animator's ForceStop flag.
 * Each call asks the spawner for the present rider, so nothing here has to be updated when the
 * rider is replaced. Without a spawner, rider or prop, the call does nothing.
 */
#include "riders/fight_animation_events.h"

#include "riders/personage_control.h"
#include "riders/personage_on_game_moto_spawner.h"

namespace game {

namespace {

void Show(const engine::Ref<engine::SceneObject>& prop, bool isShown) {
  if (prop) prop->SetActive(isShown);
}

FightHandProps PropsOf(const engine::Ref<PersonageControl>& rider, int side) {
  if (!rider) return {};
  // Every side other than Left counts as right.
  return side == FightAnimationEvents::Left ? rider->LeftHandFightProps
                                            : rider->RightHandFightProps;
}

}  // namespace

engine::Ref<PersonageControl> FightAnimationEvents::PersonageControl() const {
  return spawner ? spawner->Personage() : nullptr;
}

void FightAnimationEvents::ShowBoxHand(int side) {
  // UseShortWeapon is checked only here. Hiding ignores it, so a glove already shown still
  // disappears after the flag changes.
  if (UseShortWeapon) Show(PropsOf(PersonageControl(), side).BoxHand, true);
}
void FightAnimationEvents::HideBoxHand(int side) {
  Show(PropsOf(PersonageControl(), side).BoxHand, false);
}
void FightAnimationEvents::ShowBita(int side) {
  Show(PropsOf(PersonageControl(), side).BitaObject, true);
}
void FightAnimationEvents::HideBita(int side) {
  Show(PropsOf(PersonageControl(), side).BitaObject, false);
}

void FightAnimationEvents::HideAll() {
  if (const auto rider = PersonageControl()) rider->EmptyHands();
}

void FightAnimationEvents::DisableForceStop() {
  if (animator) animator.SetBool("ForceStop", false);
}

}  // namespace game
