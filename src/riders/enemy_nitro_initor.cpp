/*
 * Starts a rider's nitro after random waits and stops it when the rider no longer accelerates.
 * Initialize must come before the first update, which uses both references unchecked.
 */
#include "riders/enemy_nitro_initor.h"

#include "bike/car_control.h"
#include "bike/overtake_register.h"

namespace game {

void EnemyNitroInitor::Initialize(engine::Ref<Nitro> nitro, engine::Ref<CarControl> control,
                                  float minDelay, float maxDelay) {
  _nitro = nitro;
  _control = control;
  _minDelay = minDelay;
  _maxDelay = maxDelay;
  _left = engine::random::Range(minDelay, maxDelay);
}

void EnemyNitroInitor::OnStart() {
  if (const auto overtakes = Get<OvertakeRegister>())
    overtakes->Overtake.Add(this, &EnemyNitroInitor::CollectOvertake);
}

void EnemyNitroInitor::CollectOvertake() {
  // An overtake during a running nitro adds nothing.
  if (!_nitro->IsActive()) _nitro->Add(nitroPerOvertake);
}

void EnemyNitroInitor::OnUpdate() {
  if (!_control->accelerate && _nitro->IsActive()) _nitro->Stop();
  if (_nitro->IsActive()) return;
  _left -= engine::Time::Delta();
  if (_left > 0) return;
  _nitro->Begin();
  // Drawn at the start, but it only counts down once the nitro is inactive again.
  _left = engine::random::Range(_minDelay, _maxDelay);
}

}  // namespace game
