/*
 * Turns hard hits and bike damage into lost gems. Hit and Hurt both express the loss as an
 * impulse, and Lose converts it to whole gems, keeps the minimum and tells the listeners.
 */
#include "classic/heist/safe.h"

#include "bike/health.h"
#include "bike/touch_observers.h"
#include "data/firebase_parameters.h"
#include "road/layers.h"

namespace classic {

void Safe::Begin(engine::Ref<game::Health> health, engine::Ref<game::CollisionObserver> touches,
                 int filling) {
  _health = health;
  TotalGems = CurrentGems = filling;
  touches->ColliderEnter.Add(this, &Safe::Hit);
  health->Damaged.Add(this, [this](float) { Hurt(); });
  // Healing lowers the known damage, so that later damage counts from there: with 0.75 of 100
  // health left, it becomes 25.
  health->Healed.Add(this, [this](float left) { _knownDamage = (1 - left) * _health->Max(); });
}

float Safe::ImpulseForLossGem() const {
  return impulseForLossGem / _parameters->HeistImpulseForLossGemCoefficient;
}

/// Removes gems after a hard hit. Landing on the road after a jump costs no gems.
void Safe::Hit(const engine::Collision& collision) {
  if (collision.object.layer == game::Layer::Level) return;
  const float impulse = engine::Length(collision.impulse);
  if (impulse > impulseThreshold / _parameters->HeistImpulseThresholdCoefficient) Lose(impulse);
}

void Safe::Hurt() {
  const float before = std::exchange(_knownDamage, _health->LastDamage());
  // Lose divides by ImpulseForLossGem again, so 10.4 new damage at 2 gems per point costs 20 gems.
  Lose(std::max(0.f, _knownDamage - before) * ImpulseForLossGem() *
       static_cast<float>(_parameters->HeistLossGemsFromOneHp));
}

void Safe::Lose(float impulse) {
  const int least = static_cast<int>(_parameters->HeistMinGems);
  const int lost = std::min(static_cast<int>(impulse / ImpulseForLossGem()), CurrentGems - least);
  if (lost <= 0) return;
  CurrentGems -= lost;
  GemsLossed(lost, impulse);
}

int Safe::TicketCount() const {
  const float share =
      static_cast<float>(CurrentGems) / static_cast<float>(_parameters->HeistSafeGems);
  // Rounds down: 45 of 100 gems with 10 tickets at stake give 4.
  return std::max(1, static_cast<int>(share * static_cast<float>(_parameters->HeistSafeTicket)));
}

}  // namespace classic
