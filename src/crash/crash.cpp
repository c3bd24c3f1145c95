/*
 * Links the steps after a crash through events. Died throws the rider off, Flyled hands that rider
 * to the listeners, and the rider's Stoped then either reports to the level or revives a rival.
 * The player's death state is entered directly on Died, without waiting for the rider.
 */
#include "crash/crash.h"

#include "bike/health.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "crash/moto_revive.h"
#include "riders/personage_control.h"
#include "riders/personage_on_game_moto_spawner.h"

namespace game {

void PersonageRegDollLauncher::OnStart() {
  death->Died.Add(this, &PersonageRegDollLauncher::Launch);
}

engine::Task<> PersonageRegDollLauncher::ThrowRider() {
  // Read before the wait, because the bike's speed can change until the rider is there.
  const float speed = engine::Length(body->velocity);
  const auto rider = co_await spawner->GetPersonageSafety();
  // Without a rider Flyled is not raised, so nothing that depends on Stoped follows.
  if (!rider) co_return;
  rider->Die(speed);
  Flyled(rider);
}

void CameraAlongRagDoll::OnStart() {
  launcher->Flyled.Add(this, &CameraAlongRagDoll::Follow);
}

void CameraAlongRagDoll::Follow(engine::Ref<PersonageControl> rider) {
  rider->Stoped.Add(this, &CameraAlongRagDoll::RiderStopped);
}

void EndLevelStateOnDeath::OnStart() {
  death->Died.Add(this, &EndLevelStateOnDeath::EnterDeath);
}

void EndLevelStateOnDeath::EnterDeath() {
  _machine->Enter<LevelStates::Death>();
}

void OpponentAutoRevive::OnStart() {
  launcher->Flyled.Add(this, &OpponentAutoRevive::Wait);
}

void OpponentAutoRevive::Wait(engine::Ref<PersonageControl> rider) {
  rider->Stoped.Add(this, &OpponentAutoRevive::Revive);
}

/// Puts the rival back on the bike with full health. Rivals don't pay for a crash with health,
/// because they have already lost time.
void OpponentAutoRevive::Revive() {
  // Health is restored at once, while the revive runs on as a task that is not awaited here.
  health->Heal();
  revive->Revive().Forget();
}

}  // namespace game
