/*
 * Each chain subscribes to its registrar when it is created, counts the reported trick and only
 * then raises its own event, so listeners already read the new streak.
 */
#include "bike/trick_chains.h"

#include "sound/vibration_service.h"

namespace game {

void TrickChain::Count() {
  _streak = Grown(_streak);
  _timeLeft = nextTrickTime;
}

void TrickChain::OnUpdate() {
  if (_streak < 1) return;
  if (_timeLeft > 0) {
    _timeLeft -= engine::Time::Delta();
    TimerChanged(engine::Clamp01(_timeLeft / nextTrickTime));
  }
  // With `longest` at 10, a streak of 10 would grow to 11, so it ends here. Near misses wrap from
  // 9 to 1, so only the timer ends them.
  const bool isFull = Grown(_streak) > longest;
  if (!isFull && _timeLeft > 0) return;
  _streak = 0;
  StreakEnded();
}

void OvertakeChain::OnCreated() {
  registrar->Overtake.Add(this, &OvertakeChain::OnOvertake);
}
void OvertakeChain::OnOvertake(engine::Ref<engine::SceneObject>) {
  Count();
  Overtake();
  // The longer the streak, the stronger the vibration.
  _vibration->TransientHaptic(static_cast<float>(Streak()));
}

void NearMissChain::OnCreated() {
  registrar->NearMissed.Add(this, &NearMissChain::OnNearMiss);
}
void NearMissChain::OnNearMiss() {
  Count();
  NearMiss();
}

void TouchDownChain::OnCreated() {
  registrar->TouchDown.Add(this, &TouchDownChain::OnTouchDown);
}
void TouchDownChain::OnTouchDown() {
  Count();
  TouchDown();
}

}  // namespace game
