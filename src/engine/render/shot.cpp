#include "engine/render/shot.h"

#include <algorithm>

#include <glm/ext/matrix_clip_space.hpp>

namespace engine {

Matrix4 View::Projection(float widthToHeight) const {
  Matrix4 made = projection ? *projection
                            : glm::perspectiveLH_NO(fieldOfView * DegreesToRadians, widthToHeight,
                                                    nearest, farthest);
  if (isMirrored) made[0] = -made[0];
  return made;
}

Frustum::Frustum(const View& view, float widthToHeight)
    : _eye(view.eye.position), _bend(view.roadBend) {
  const Matrix4 rows = glm::transpose(view.Projection(widthToHeight) *
                                      glm::mat4_cast(glm::conjugate(view.eye.rotation)));
  _planes = {rows[3] + rows[0], rows[3] - rows[0], rows[3] + rows[1], rows[3] - rows[1],
             rows[3] + rows[2]};
}

bool Frustum::MaySee(const Bounds& bounds) const {
  if (bounds.IsEmpty()) return false;
  Vector3 center = bounds.Center() - _eye, extents = bounds.Size() * 0.5f;
  if (_bend != 0) {
    // The world is straight, but the picture bends it to the side. Moves the box to the place where
    // the object appears, and widens the box, because the object is bent, too.
    const float from = std::max(center.z - extents.z - BendFrom, 0.f);
    const float to = std::max(center.z + extents.z - BendFrom, 0.f);
    const float low = _bend * from * from, high = _bend * to * to;
    center.x -= (low + high) / 2;
    extents.x += std::abs(high - low) / 2;
  }
  for (const Vector4& plane : _planes) {
    const Vector3 normal(plane);
    if (glm::dot(normal, center) + glm::dot(glm::abs(normal), extents) + plane.w < 0) return false;
  }
  return true;
}

}  // namespace engine
