#include "bike/double_tap.h"

#include "engine/device/input.h"

namespace bike {

void DoubleTap::OnUpdate() {
  if (!_isActive || !_input->WasPressed(engine::Key::Tap)) return;
  const double now = engine::Time::RealNow();
  const bool isSecond = _lastTap >= 0 && now - _lastTap < delayBetweenTap;
  _lastTap = now;
  if (isSecond) Happend();
}

}  // namespace bike
