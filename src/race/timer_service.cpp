/*
 * Adds up frame time while the clock runs, and rounds only on reading.
 */
#include "race/timer_service.h"

#include "engine/math.h"
#include "engine/scene/time.h"

namespace game {

void TimerService::UpdateTime() {
  if (_isActive) _value += engine::Time::Delta();
}

int TimerService::Value() const {
  return engine::RoundToInt(_value);
}

}  // namespace game
