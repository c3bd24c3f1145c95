#include "bike/double_tap.h"

#include "bike/finger.h"

namespace game {

void DoubleTap::OnUpdate() {
  const auto finger = _finger->Newest();
  if (!_isActive || !finger) return;
  const double now = engine::Time::RealNow();
  // If the previous finger is still on the screen, the player is changing fingers, not tapping
  // twice.
  const bool isTakingOver = finger != _lastFinger && _finger->IsHeld(_lastFinger);
  const bool isSecond = _lastTap >= 0 && now - _lastTap < delayBetweenTap && !isTakingOver;
  _lastTap = now;
  _lastFinger = *finger;
  if (isSecond) Happend();
}

/// Two taps with a pause between them are no double tap.
void DoubleTap::OnLateUpdate() {
  if (engine::Time::Delta() == 0) _lastTap = -1;
}

}  // namespace game
