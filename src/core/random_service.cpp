#include "core/random_service.h"

#include <algorithm>

#include "engine/device/clock.h"
#include "engine/math.h"

namespace game {

int64_t RandomService::GenerateId() {
  // The upper bits of an id are the time, the lower bits are a counter. So ids stay unique after a
  // restart of the game.
  constexpr int CounterBits = 20;
  _lastId = std::max(_lastId + 1, engine::Date::UtcNow().ToUnix() << CounterBits);
  return _lastId;
}
float RandomService::Range(float min, float max) {
  return engine::random::Range(min, max);
}
int RandomService::Range(int min, int max) {
  return engine::random::Range(min, max);
}

}  // namespace game
