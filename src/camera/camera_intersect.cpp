/*
 * Casts rays at ceilings to steer the height of the race camera. CameraScript lowers the camera
 * while Check is true, and raises it only when IsObstacleAbove is false too. In between, the
 * offset stays as it is. MostHeight then caps the height.
 */
#include "camera/camera_intersect.h"

#include "engine/physics/physics.h"

namespace game {

using engine::Up;
using engine::Vector3;

bool CameraIntersect::Check(Vector3 bike) const {
  if (obstacleLayer == 0) return false;
  if (_physics->Raycast(bike + Up * 0.25f, Up, hitYPositionDeadZone, obstacleLayer)) return true;
  const Vector3 camera = transform.Position();
  if (_physics->Raycast(camera - Up * clearance, engine::Forward, lookAhead, obstacleLayer) ||
      _physics->Raycast(camera + Up * clearance, engine::Forward, lookAhead, obstacleLayer))
    return true;
  // Looks down at the bike from above the camera. With the bike at 0 m and the camera at 2.1 m,
  // the ray starts at 4.1 m.
  const Vector3 above{bike.x, camera.y + upOffset, bike.z};
  const auto hit = _physics->Raycast(above, -Up, above.y - bike.y, obstacleLayer);
  return hit && hit->point.y > bike.y + hitYPositionDeadZone;
}

float CameraIntersect::MostHeight(Vector3 bike, Vector3 camera) const {
  // Starts at the lower height, because a ray from a camera already above the roof would miss it.
  const Vector3 from{camera.x, std::min(bike.y, camera.y), camera.z};
  const auto roof =
      _physics->Raycast(from, Up, camera.y + clearance - from.y + 0.1f, obstacleLayer);
  // A roof at 5 m allows 4.4 m.
  return roof ? roof->point.y - clearance : INFINITY;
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
