// A smooth path through a row of points. Distances along the path are in metres. Used for roads and
// the lanes of traffic.
#pragma once
#include <vector>

#include "engine/math.h"

namespace engine {

class BezierPath {
 public:
  /// Says what happens at the ends of a path. Loop continues at the other end, and Stop stays at
  /// the end.
  enum class Ends { Loop, Stop };

  BezierPath() = default;
  /// Creates an open path through at least two points. The curves between the points are computed.
  explicit BezierPath(const std::vector<Vector3>& anchors);

  float Length() const { return _distances.empty() ? 0 : _distances.back(); }
  int VertexCount() const { return static_cast<int>(_vertices.size()); }
  Vector3 Vertex(int index) const { return _vertices.at(static_cast<size_t>(index)); }

  Vector3 PointAtDistance(float distance, Ends ends = Ends::Loop) const;
  Vector3 DirectionAtDistance(float distance, Ends ends = Ends::Loop) const;

  float ClosestDistance(Vector3 point) const;
  Vector3 ClosestPoint(Vector3 point) const {
    return PointAtDistance(ClosestDistance(point), Ends::Stop);
  }

 private:
  struct Place {
    size_t segment;
    float fraction;
  };
  Place Find(float distance, Ends ends) const;
  void AddCurve(Vector3 start, Vector3 control1, Vector3 control2, Vector3 end);

  std::vector<Vector3> _vertices;
  std::vector<float> _distances;  // length of the path from its start to each vertex
};

}  // namespace engine
