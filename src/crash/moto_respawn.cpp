#include "crash/moto_respawn.h"

#include "crash/respawn_after_fall.h"
#include "road/layers.h"

namespace game {

using engine::Vector3;

std::optional<Vector3> MotoRespawn::TrySpawn() {
  for (size_t i = StartIndex(); i >= 1; --i) {
    if (!IsGroundedFrom(i)) continue;
    const Vector3 point = PlatformStart(recorder->Path()[i].Position);
    recorder->KeepFirst(NearestPoint(point.z));
    body->SetPose({point, engine::NoRotation});
    return point;
  }
  return {};
}

/// Returns the index of the last recorded point at which the bike may be put back. Returns 0 if
/// there is none.
size_t MotoRespawn::StartIndex() const {
  // Goes back this many points, which is 30 m, from the place of the crash.
  constexpr size_t PointsBack = 10;
  const auto& path = recorder->Path();
  if (!respawnAfterFall->IsEnabled())
    return path.size() > PointsBack ? path.size() - PointsBack : 0;
  for (size_t i = path.size(); i-- > 1;)
    if (path[i].IsGrounded && path[i].Position.z < respawnAfterFall->LastPlace()) return i;
  return 0;
}

/// True if the bike was on the ground at five points in a row. Then it was neither landing nor
/// close to an edge.
bool MotoRespawn::IsGroundedFrom(size_t index) const {
  constexpr size_t PointsInRow = 5;
  const auto& path = recorder->Path();
  if (index + PointsInRow >= path.size()) return false;
  for (size_t i = index; i < index + PointsInRow; ++i)
    if (!path[i].IsGrounded) return false;
  return true;
}

/// Returns a place up to 32 m before `point`, as far back as the road is level.
Vector3 MotoRespawn::PlatformStart(Vector3 point) const {
  // The road counts as level if its height changes by less than this many metres.
  constexpr float HeightTolerance = 0.9f;
  for (const float back : {32, 16, 8, 4, 2}) {
    const Vector3 from = point + Vector3(0, HeightTolerance, -back);
    const auto ground =
        _physics->Raycast(from, -engine::Up, 2 * HeightTolerance, engine::LayerBit(Layer::Level));
    if (ground) return ground->point;
  }
  return point;
}

size_t MotoRespawn::NearestPoint(float z) const {
  const auto& path = recorder->Path();
  size_t nearest = 0;
  for (size_t i = path.size() - 1; i >= 1; --i)
    if (path[i].IsGrounded &&
        std::abs(path[i].Position.z - z) < std::abs(path[nearest].Position.z - z))
      nearest = i;
  return nearest;
}

}  // namespace game
