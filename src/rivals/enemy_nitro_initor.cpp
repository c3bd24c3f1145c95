/*
 * Runs a rival's nitro on a random timer, which counts down only while the nitro is off. Overtakes
 * add nitro, except while it is burning.
 */
#include "rivals/enemy_nitro_initor.h"

#include "bike/car_control.h"
#include "bike/overtake_register.h"
#include "rivals/rival_mind.h"

namespace game {

void EnemyNitroInitor::Initialize(float minDelay, float maxDelay) {
  _minDelay = minDelay;
  _maxDelay = maxDelay;
  _left = engine::random::Range(minDelay, maxDelay);
}

void EnemyNitroInitor::OnStart() {
  overtakes->Overtake.Add(this, &EnemyNitroInitor::CollectOvertake);
}

void EnemyNitroInitor::CollectOvertake(engine::Ref<engine::SceneObject>) {
  if (!nitro->IsActive()) nitro->Add(nitroPerOvertake);
}

void EnemyNitroInitor::OnUpdate() {
  if (!control->accelerate && nitro->IsActive()) nitro->Stop();
  if (nitro->IsActive()) return;
  _left -= engine::Time::Delta();
  // Without room on the road, the elapsed timer is not drawn again, so the start is merely put
  // off.
  if (_left > 0 || (nitro->CanBegin() && !mind->HasRoomForNitro())) return;
  nitro->Begin();
  _left = engine::random::Range(_minDelay, _maxDelay);
}

}  // namespace game
