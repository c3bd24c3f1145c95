#include "engine/render/clear_view.h"

#include <algorithm>
#include <utility>

#include "engine/render/near_surface.h"

namespace engine {

namespace {

float DistanceTo(const DrawnMesh& part, Vector3 place) {
  if (!part.reach.IsEmpty()) return Distance(part.reach.ClosestPoint(place), place);
  const Vector3 at(glm::inverse(part.pose) * Vector4(place, 1));
  return Distance(part.mesh->GetBounds().ClosestPoint(at), at);
}

bool IsTouched(const DrawnMesh& part, Vector3 eye) {
  constexpr float Touch = 0.2f;                     // m
  if (DistanceTo(part, eye) > Touch) return false;  // saves a search through all triangles
  const NearSurface surface = NearestSurface(part, eye);
  return surface.distance < Touch || surface.isBack;
}

/// True if a rider is on the line from the camera to the player.
bool IsBetween(const Bounds& rider, Vector3 eye, Vector3 hero) {
  constexpr float HalfWidth = 0.35f;  // of a rider, m
  // Only this share of the line counts, because rivals who fight the player are near its end.
  constexpr float CheckedShare = 0.8f;
  constexpr int PointCount = 8;
  Bounds spine = rider;
  spine.min.x = spine.max.x = rider.Center().x;
  spine.min.z = spine.max.z = rider.Center().z;
  for (int i = 1; i <= PointCount; ++i) {
    const Vector3 at = Lerp(eye, hero, CheckedShare * float(i) / PointCount);
    if (Distance(spine.ClosestPoint(at), at) < HalfWidth) return true;
  }
  return false;
}

/// Returns how visible a vehicle should be because of one of its parts, from 0 to 1.
float WantedShare(const DrawnMesh& part, const Shot& shot) {
  constexpr float HiddenInCrash = 8;  // m from the camera
  constexpr float HeroMiddle = 0.7f;  // height of the middle of bike and rider, m
  const Vector3 eye = shot.view.eye.position;
  if (IsTouched(part, eye)) return 0;
  const bool isOwn = part.whole == shot.heroWhole || part.whole == shot.emptyBike;
  if (!part.isSharp || !shot.hero || isOwn) return 1;
  if (shot.emptyBike) return DistanceTo(part, eye) < HiddenInCrash ? 0 : 1;
  const bool isRider = !part.reach.IsEmpty();
  return isRider && IsBetween(part.reach, eye, *shot.hero + Up * HeroMiddle) ? ClearView::BeforeHero
                                                                             : 1;
}

}  // namespace

ClearView::Vehicle& ClearView::Find(const void* whole) {
  const auto found = std::ranges::find(_faded, whole, &Vehicle::whole);
  return found != _faded.end() ? *found : _faded.emplace_back(whole);
}

void ClearView::Look(const Shot& shot) {
  constexpr float FadeTime = 0.15f;  // s of real time
  const auto passed = float(shot.realTime - std::exchange(_time, shot.realTime));
  if (shot.isCutOut) return _faded.clear();
  for (Vehicle& vehicle : _faded)
    if (!shot.emptyBike || shot.isCut || vehicle.wanted > 0) vehicle.wanted = 1;
  for (const DrawnMesh& part : shot.meshes) {
    if (!part.mesh || !part.whole) continue;
    const float wanted = WantedShare(part, shot);
    if (wanted == 1) continue;
    Vehicle& vehicle = Find(part.whole);
    vehicle.wanted = std::min(vehicle.wanted, wanted);
  }
  for (Vehicle& vehicle : _faded)
    vehicle.share = MoveTowards(vehicle.share, vehicle.wanted, shot.isCut ? 1 : passed / FadeTime);
  std::erase_if(_faded, [](const Vehicle& vehicle) { return vehicle.share == 1; });
}

float ClearView::Share(const void* whole) const {
  const auto found = std::ranges::find(_faded, whole, &Vehicle::whole);
  return found != _faded.end() ? found->share : 1;
}

}  // namespace engine
