/*
 * Keeps the newest request waiting until nothing stronger is playing, while a stop passes at once.
 */
#include "engine/device/shakes.h"

#include <algorithm>
#include <utility>

namespace engine {

std::optional<Shake> Shakes::Next(double now) {
  if (now >= _until) _strength = 0;
  if (!_asked) return {};
  const bool isEnd = _asked->Strength() <= 0;
  // An equal strength passes too, so repeating a vibration restarts its time.
  if (!isEnd && _asked->Strength() < _strength) return {};
  Shake shake = *std::exchange(_asked, {});
  if (!isEnd) shake.seconds = std::max(shake.seconds, Shortest);
  _strength = shake.Strength();
  _until = now + shake.seconds;
  return shake;
}

}  // namespace engine
