#include "engine/render/trail_renderer.h"

#include <algorithm>

namespace engine {

void TrailRenderer::OnLateUpdate() {
  if (Time::Delta() == 0) return;  // otherwise the trail would get longer and longer in a pause
  const double now = Time::Now();
  _way.push_front({transform.Position(), now});
  // Keeps one point that is older than `time`. The ribbon ends between this point and the next.
  while (_way.size() > 2 && now - _way[_way.size() - 2].when > time) _way.pop_back();
}

Bounds TrailRenderer::WorldBounds() const {
  Bounds bounds{transform.Position(), transform.Position()};
  for (const Step& step : _way) bounds.Add(step.place);
  return bounds;
}

void TrailRenderer::Gather(Shot& shot) {
  if (_way.size() < 2 || time <= 0) return;
  Ribbon ribbon{.glow = glow, .whole = WholeOf(object)};
  const double now = Time::Now();
  const Vector3 eye = shot.view.eye.position;
  const float half = width / 2 * transform.WorldScale().x;
  // The picture may show the object aside of its real place. The trail then moves along.
  const Vector3 shift = transform.Position() - _way.front().place;
  for (size_t i = 0; i < _way.size(); ++i) {
    Step step = _way[i];
    // Turns the broad side of the ribbon to the camera. The camera is low, so a flat ribbon would
    // look like a thin line.
    const Vector3 along = _way[i > 0 ? i - 1 : 0].place - _way[std::max<size_t>(i, 1)].place;
    const Vector3 across = Normalized(glm::cross(along, step.place - eye)) * half;
    float age = float(now - step.when) / time;
    if (age > 1 && i > 0) {
      const Step& before = _way[i - 1];
      const float from = float(now - before.when) / time;
      const float t = InverseLerp(from, age, 1);
      step.place = Lerp(before.place, step.place, t);
      age = 1;
    }
    step.place += shift;
    ribbon.points.push_back({step.place - across, step.place + across, gradient.Evaluate(age)});
  }
  shot.ribbons.push_back(std::move(ribbon));
}

}  // namespace engine
