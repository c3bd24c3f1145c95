#include "bike/double_tap.h"

#include "bike/finger.h"

namespace game {

void DoubleTap::OnUpdate() {
  if (!_isActive || !_finger->WasPressed()) return;
  const double now = engine::Time::RealNow();
  const bool isSecond = _lastTap >= 0 && now - _lastTap < delayBetweenTap;
  _lastTap = now;
  if (isSecond) Happend();
}

}  // namespace game
