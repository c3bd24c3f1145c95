/*
 * Blends colour and opacity separately between their keys, then joins them. Both lists must be
 * sorted by time, because the first key not before `time` ends the section that is blended.
 */
#include "engine/animation/gradient.h"

namespace engine {

namespace {
template <class Key, class Value>
Value Between(const std::vector<Key>& keys, float time, Value missing) {
  if (keys.empty()) return missing;
  for (size_t i = 0; i < keys.size(); ++i) {
    if (time > keys[i].Time) continue;
    if (i == 0) return keys[0].Value;
    const Key& from = keys[i - 1];
    return Lerp(from.Value, keys[i].Value, InverseLerp(from.Time, keys[i].Time, time));
  }
  return keys.back().Value;
}
}  // namespace

Color Gradient::Evaluate(float time) const {
  return Between(Colors, time, Color{}).WithAlpha(Between(Alphas, time, 1.f));
}

}  // namespace engine
