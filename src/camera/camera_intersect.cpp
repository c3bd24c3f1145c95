#include "camera/camera_intersect.h"

#include "engine/physics/physics.h"

namespace game {

using engine::Up;
using engine::Vector3;

bool CameraIntersect::Check(Vector3 bike) const {
  if (obstacleLayer == 0) return false;
  if (_physics->Raycast(bike + Up * 0.25f, Up, hitYPositionDeadZone, obstacleLayer)) return true;
  const Vector3 above{bike.x, transform.Position().y + upOffset, bike.z};
  const auto hit = _physics->Raycast(above, -Up, above.y - bike.y, obstacleLayer);
  return hit && hit->point.y > bike.y + hitYPositionDeadZone;
}

bool CameraIntersect::IsObstacleAbove(Vector3 bike) const {
  if (obstacleLayer == 0) return false;
  const Vector3 camera = transform.Position();
  if (_physics->Raycast(camera, Up, 1.2f * upOffset, obstacleLayer)) return true;
  const auto hit = _physics->Sweep(engine::ColliderShape::Box(Vector3(upOffset)),
                                   {camera + Up * (0.5f * upOffset), engine::NoRotation},
                                   engine::Forward * isObstacleAboveCheckDistance, obstacleLayer);
  return hit && hit->point.y > bike.y + hitYPositionDeadZone;
}

}  // namespace game
