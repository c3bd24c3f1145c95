#include "rivals/follow_the_path.h"

#include "bike/steer_target_setter.h"

namespace game {

namespace {

/// Returns the x at `z` on the straight line between two points.
float XBetween(const Point& from, const Point& to, float z) {
  return engine::Lerp(from.Position.x, to.Position.x,
                      engine::InverseLerp(from.Position.z, to.Position.z, z));
}

void Thin(const std::vector<Point>& path, size_t from, size_t to, std::vector<Point>& kept) {
  // The thinned path stays this close to the recorded one, m.
  constexpr float AllowedDeviation = 0.25f;
  size_t farthest = from;
  float largest = AllowedDeviation;
  for (size_t i = from + 1; i < to; ++i) {
    const float deviation =
        std::abs(path[i].Position.x - XBetween(path[from], path[to], path[i].Position.z));
    if (deviation <= largest) continue;
    largest = deviation;
    farthest = i;
  }
  if (farthest != from) {
    Thin(path, from, farthest, kept);
    Thin(path, farthest, to, kept);
  } else {
    kept.push_back(path[to]);
  }
}

}  // namespace

std::vector<Point> Thinned(const std::vector<Point>& path) {
  if (path.size() < 3) return path;
  std::vector<Point> kept{path.front()};
  Thin(path, 0, path.size() - 1, kept);
  return kept;
}

/// Steers the rival along the recorded path. Before the path begins, steers to its first x, and
/// after its end to its last x.
void FollowThePath::OnUpdate() {
  const float z = transform.Position().z;
  const auto next =
      std::ranges::upper_bound(path, z, {}, [](const Point& point) { return point.Position.z; });
  const Point& to = next == path.end() ? path.back() : *next;
  const Point& from = next == path.begin() ? to : *std::prev(next);
  const engine::Vector2 borders = steerTarget->clamp;
  mind->line = engine::Clamp(XBetween(from, to, z), borders.x, borders.y);
}

}  // namespace game
