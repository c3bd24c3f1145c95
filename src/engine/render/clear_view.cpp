#include "engine/render/clear_view.h"

namespace engine {

namespace {

constexpr float Near = 14;         // m: farther away nothing is in the way
constexpr float RiderHeight = 1;   // m above his bike
constexpr float Overhang = 0.25f;  // m: wheels, mirrors and elbows
constexpr float Fork = 0.7f;       // m before a bike's frame, with the wheel

/// How near the way from the eye to the hero comes to a body, m.
float DistanceToWay(const Bounds& body, Vector3 eye, Vector3 hero) {
  constexpr int Looks = 8;
  constexpr float UpTo = 0.8f;  // of the way: who rides beside him is not before him
  float least = INFINITY;
  for (int i = 1; i <= Looks; ++i) {
    const Vector3 at = Lerp(eye, hero, UpTo * float(i) / Looks);
    least = std::min(least, Distance(body.ClosestPoint(at), at));
  }
  return least;
}

}  // namespace

bool ClearView::Holds(const Vehicle& vehicle, Vector3 place) {
  return vehicle.reach.Contains(Vector3(vehicle.toBody * Vector4(place, 1)));
}

void ClearView::Look(const Shot& shot) {
  _faded.clear();
  if (shot.isCutOut) return;
  const Vector3 eye = shot.view.eye.position;
  struct Found {
    Vehicle vehicle;
    Bounds body;
    bool isBike;
  };
  std::vector<Found> found;
  for (const DrawnMesh& thing : shot.meshes) {
    if (!thing.mesh || thing.shade != Shade::Cast || !thing.bones.empty()) continue;
    if (Distance(Vector3(thing.pose[3]), eye) > Near) continue;
    const Bounds body = thing.mesh->GetBounds();
    const Vector3 more = thing.isSharp ? Vector3(Overhang, RiderHeight, Fork) : Vector3(Overhang);
    const Vehicle vehicle{
        .whole = thing.whole,
        .toBody = glm::inverse(thing.pose),
        .reach = {body.min - Vector3(Overhang, Overhang, more.z), body.max + more}};
    found.push_back({vehicle, body, thing.isSharp});
  }
  // His own bike is the nearest to him: it may rear up, and others ride side by side with it.
  std::optional<const void*> own;  // while he sits on it
  if (shot.hero && !shot.isHeroThrown) {
    constexpr float Off = 0.8f;  // m: then he has left it
    const auto away = [&](const Found& bike) {
      const Vector3 hero = Vector3(bike.vehicle.toBody * Vector4(*shot.hero + Up * 0.5f, 1));
      return bike.isBike ? Distance(bike.body.ClosestPoint(hero), hero) : INFINITY;
    };
    const auto nearest = std::ranges::min_element(found, {}, away);
    if (nearest != found.end() && away(*nearest) < Off) {
      own = nearest->vehicle.whole;
      found.erase(nearest);
    }
  }
  // In a crash the hero flies: then only others, who still sit on their bikes, are in the way.
  const auto isRidden = [&](const Vehicle& vehicle) {
    constexpr float Apart = 1;  // m
    return std::ranges::any_of(shot.meshes, [&](const DrawnMesh& figure) {
      if (figure.bones.empty() || figure.reach.IsEmpty()) return false;
      const Vector3 middle = figure.reach.Center();
      return Holds(vehicle, middle) && Distance(middle, *shot.hero) > Apart;
    });
  };
  for (auto& [vehicle, body, isBike] : found) {
    const Bounds whole{body.min, body.max + Up * (isBike ? RiderHeight : 0)};
    const Vector3 from = Vector3(vehicle.toBody * Vector4(eye, 1));
    // A bike's front wheel stands far out of its frame, and meets an eye that looks back first.
    const Bounds withWheel{whole.min, whole.max + Forward * (isBike ? Fork : 0)};
    const float away = Distance(withWheel.ClosestPoint(from), from);
    vehicle.share = InverseLerp(GoneFrom, FadesFrom, away);
    if (isBike && shot.hero && (own || isRidden(vehicle))) {
      const Vector3 hero = Vector3(vehicle.toBody * Vector4(*shot.hero + Up * 0.8f, 1));
      const float off = DistanceToWay(whole, from, hero);
      // Whoever races must see where others are. A crash is about him alone: whoever is in the way
      // is gone, and nobody rides through the picture half dissolved.
      constexpr float Beside = 0.5f, Passing = 3, Sudden = 0.2f;  // m
      const float share = own ? Lerp(BeforeHero, 1, InverseLerp(0, Beside, off))
                              : std::min(InverseLerp(Beside, Beside + Sudden, off),
                                         InverseLerp(Passing, Passing + Sudden, away));
      vehicle.share = std::min(vehicle.share, share);
    }
    if (vehicle.share < 1) _faded.push_back(vehicle);
  }
  // Whoever was thrown off his bike may fly at the eye as well.
  for (const DrawnMesh& figure : shot.meshes) {
    if (figure.bones.empty() || figure.reach.IsEmpty() || !shot.hero) continue;
    constexpr float Himself = 1.2f;  // m
    const Vector3 middle = figure.reach.Center();
    const float away = Distance(figure.reach.ClosestPoint(eye), eye);
    if (away >= FadesFrom || Distance(middle, *shot.hero) < Himself || own == figure.whole)
      continue;
    _faded.push_back({.whole = figure.whole,
                      .toBody = Matrix4(1),
                      .reach = figure.reach,
                      .share = InverseLerp(GoneFrom, FadesFrom, away)});
  }
}

float ClearView::Share(const DrawnMesh& thing, const Bounds& bounds) const {
  float share = thing.share;
  // Bikes ride side by side and reach over to each other: a wheel goes by whose it is.
  for (const Vehicle& vehicle : _faded)
    if (thing.whole ? thing.whole == vehicle.whole : Holds(vehicle, bounds.Center()))
      share = std::min(share, vehicle.share * thing.share);
  return share;
}

}  // namespace engine
