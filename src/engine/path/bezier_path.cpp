#include "engine/path/bezier_path.h"

#include <algorithm>
#include <stdexcept>

namespace engine {
namespace {

// At each point, two handles bend the curve. This is their length, as a share of the distance to
// the next point. It gives round bends without loops.
constexpr float HandleShare = 0.3f;
constexpr float MostBend = 0.3f;  // degrees that the path may turn before it gets another vertex
constexpr int SamplesPerCurve = 64;

Vector3 OnCurve(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) {
  const float s = 1 - t;
  return a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
}

}  // namespace

BezierPath::BezierPath(const std::vector<Vector3>& anchors) {
  const size_t count = anchors.size();
  if (count < 2) throw std::invalid_argument("a path needs at least two points");
  // At each point, the path runs in the average direction of the two lines that meet there.
  std::vector<Vector3> before(count), after(count);
  for (size_t i = 1; i + 1 < count; ++i) {
    const Vector3 back = anchors[i - 1] - anchors[i], ahead = anchors[i + 1] - anchors[i];
    const Vector3 tangent = Normalized(Normalized(ahead) - Normalized(back));
    before[i] = anchors[i] - tangent * (engine::Length(back) * HandleShare);
    after[i] = anchors[i] + tangent * (engine::Length(ahead) * HandleShare);
  }
  after[0] = (anchors[0] + (count > 2 ? before[1] : anchors[1])) * 0.5f;
  before[count - 1] = (anchors[count - 1] + (count > 2 ? after[count - 2] : anchors[0])) * 0.5f;

  _vertices.push_back(anchors[0]);
  _distances.push_back(0);
  for (size_t i = 0; i + 1 < count; ++i)
    AddCurve(anchors[i], after[i], before[i + 1], anchors[i + 1]);
}

void BezierPath::AddCurve(Vector3 start, Vector3 control1, Vector3 control2, Vector3 end) {
  // Adds a vertex wherever the path has turned enough. Long straight parts need no vertices.
  Vector3 last = start, direction = control1 - start;
  float length = _distances.back();
  float sinceVertex = 0;
  for (int i = 1; i <= SamplesPerCurve; ++i) {
    const Vector3 point =
        OnCurve(start, control1, control2, end, static_cast<float>(i) / SamplesPerCurve);
    sinceVertex += engine::Length(point - last);
    const Vector3 way = point - last;
    if ((Angle(direction, way) > MostBend || i == SamplesPerCurve) && sinceVertex > 1e-4f) {
      length += engine::Length(point - _vertices.back());
      _vertices.push_back(point);
      _distances.push_back(length);
      direction = way;
      sinceVertex = 0;
    }
    last = point;
  }
}

BezierPath::Place BezierPath::Find(float distance, Ends ends) const {
  if (_vertices.size() < 2) throw std::logic_error("a path without points was asked for a place");
  const float length = Length();
  distance = ends == Ends::Loop ? Repeat(distance, length) : Clamp(distance, 0, length);
  const auto next = std::upper_bound(_distances.begin() + 1, _distances.end() - 1, distance);
  const size_t end = static_cast<size_t>(next - _distances.begin());
  return {end - 1, InverseLerp(_distances[end - 1], _distances[end], distance)};
}

Vector3 BezierPath::PointAtDistance(float distance, Ends ends) const {
  const Place place = Find(distance, ends);
  return Lerp(_vertices[place.segment], _vertices[place.segment + 1], place.fraction);
}

Vector3 BezierPath::DirectionAtDistance(float distance, Ends ends) const {
  const size_t segment = Find(distance, ends).segment;
  return Normalized(_vertices[segment + 1] - _vertices[segment]);
}

float BezierPath::ClosestDistance(Vector3 point) const {
  float best = 0, bestSquare = INFINITY;
  for (size_t i = 0; i + 1 < _vertices.size(); ++i) {
    const Vector3 way = _vertices[i + 1] - _vertices[i];
    const float square = glm::dot(way, way);
    const float t = square > 0 ? Clamp01(glm::dot(point - _vertices[i], way) / square) : 0;
    const Vector3 miss = point - (_vertices[i] + way * t);
    if (glm::dot(miss, miss) >= bestSquare) continue;
    bestSquare = glm::dot(miss, miss);
    best = _distances[i] + (_distances[i + 1] - _distances[i]) * t;
  }
  return best;
}

}  // namespace engine
