#include "effects/skid_mark.h"

namespace game {

using engine::Time;
using engine::Vector3;

void SkidMark::Rub(Vector3 place, float strength) {
  constexpr float ShortestStep = 0.15f;  // shortest distance between two points of a skid mark, m
  constexpr float LongestStep = 4;       // a tyre that has moved farther begins a new skid mark, m
  while (!_way.empty() && Time::Now() - _way.front().when > lasts) _way.pop_front();
  const bool wasRubbing = !_way.empty() && _way.back().strength > 0;
  if (strength <= 0 && !wasRubbing) return;
  const float distance = _way.empty() ? LongestStep : engine::Distance(place, _way.back().place);
  if (distance < ShortestStep && strength > 0) return;
  if (distance >= LongestStep && wasRubbing) _way.back().strength = 0;
  if (!wasRubbing || distance >= LongestStep) _way.push_back({place, 0, Time::Now()});
  _way.push_back({place, strength, Time::Now()});
}

engine::Bounds SkidMark::WorldBounds() const {
  engine::Bounds bounds{transform.Position(), transform.Position()};
  for (const Step& step : _way) bounds.Add(step.place);
  return bounds;
}

void SkidMark::Gather(engine::Shot& shot) {
  if (_way.size() < 2) return;
  // From the middle of the skid mark to its right edge. Ignores bends, because roads lead almost
  // straight ahead.
  const Vector3 toRightEdge = engine::Right * (width / 2);
  engine::Ribbon ribbon{.glow = 0};
  for (const Step& step : _way) {
    engine::Color tint = color;
    const float age = static_cast<float>(Time::Now() - step.when) / lasts;
    tint.a = 0.8f * step.strength * engine::Clamp01(2 - 2 * age);
    ribbon.points.push_back({step.place - toRightEdge, step.place + toRightEdge, tint});
  }
  shot.ribbons.push_back(std::move(ribbon));
}

}  // namespace game
