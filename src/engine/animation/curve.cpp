/*
 * Computes slopes for the keys and evaluates the cubic curve between two neighbours. Keys must be
 * given in order of time, because nothing here sorts them and `Evaluate` searches by halves.
 */
#include "engine/animation/curve.h"

#include <algorithm>

namespace engine {

Curve::Curve(std::initializer_list<Point> points) {
  for (const Point& point : points) Keys.push_back({point.time, point.value, 0, 0});
  for (size_t i = 1; i + 1 < Keys.size(); ++i) {
    const CurveKey &before = Keys[i - 1], &after = Keys[i + 1];
    // The product is negative at a peak or dip. For the values 0, 1, 0 it is 1 * -1, so the slope
    // becomes 0 and the curve does not overshoot the key.
    const bool isTop = (Keys[i].Value - before.Value) * (after.Value - Keys[i].Value) <= 0;
    const float slope = (after.Value - before.Value) / (after.Time - before.Time);
    Keys[i].In = Keys[i].Out = isTop ? 0 : slope;
  }
}

Curve Curve::Straight(std::initializer_list<Point> points) {
  Curve curve(points);
  for (size_t i = 0; i + 1 < curve.Keys.size(); ++i) {
    CurveKey &from = curve.Keys[i], &to = curve.Keys[i + 1];
    // With both slopes equal to the slope of the line between the keys, the cubic becomes that
    // line.
    from.Out = to.In = (to.Value - from.Value) / (to.Time - from.Time);
  }
  return curve;
}

float Curve::Evaluate(float time) const {
  if (Keys.empty()) return Clamp01(time);
  if (time <= Keys.front().Time) return Keys.front().Value;
  if (time >= Keys.back().Time) return Keys.back().Value;
  // The checks above rule out both ends, so `next` has a key before it, and `length` is above 0.
  const auto next = std::upper_bound(Keys.begin(), Keys.end(), time,
                                     [](float t, const CurveKey& key) { return t < key.Time; });
  const CurveKey &from = *(next - 1), &to = *next;
  const float length = to.Time - from.Time;
  const float t = (time - from.Time) / length, rest = 1 - t;
  return rest * rest * ((1 + 2 * t) * from.Value + t * length * from.Out) +
         t * t * ((3 - 2 * t) * to.Value - rest * length * to.In);
}

}  // namespace engine
