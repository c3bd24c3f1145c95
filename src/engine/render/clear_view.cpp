#include "engine/render/clear_view.h"

#include <algorithm>

namespace engine {

namespace {

constexpr float RiderHeight = 1;         // m; space for the rider above the body of a bike
constexpr float Overhang = 0.25f;        // m; space around a body for wheels, mirrors and elbows
constexpr float FrontWheelReach = 0.7f;  // m; space for the front wheel ahead of a bike's body
constexpr float HeadHeight = 0.5f;       // m from the top of a bike's body to the rider's head

/// Returns the shortest distance between a vehicle and the line from camera to player, in metres.
float DistanceToSightLine(const Bounds& body, Vector3 eye, Vector3 hero) {
  constexpr int PointCount = 8;
  // Share of the line from camera to player that is checked. The end near the player is left out,
  // so that a rider beside the player does not count.
  constexpr float CheckedShare = 0.8f;
  float least = INFINITY;
  for (int i = 1; i <= PointCount; ++i) {
    const Vector3 at = Lerp(eye, hero, CheckedShare * float(i) / PointCount);
    least = std::min(least, Distance(body.ClosestPoint(at), at));
  }
  return least;
}

/// A bike and its rider, reduced to a line from foot to head. The line leans with the bike.
struct Rider {
  Vector3 foot, head;
  Rider(const Bounds& body, const Matrix4& pose, float above) {
    const Vector3 middle = body.Center();
    foot = Vector3(pose * Vector4(middle.x, body.min.y, middle.z, 1));
    head = Vector3(pose * Vector4(middle.x, body.max.y + above, middle.z, 1));
  }
};

/// Returns how much of the player another rider hides from the camera, 0 to 1.
float Hidden(const Rider& hero, const Rider& other, Vector3 eye) {
  constexpr float HalfWidth = 0.36f;     // half the width of a rider, m
  constexpr float LeastDistance = 0.3f;  // m; riders closer to the camera count as this far away
  // The other rider can only hide the player if closer to the camera by at least this distance, m.
  constexpr float HidesFrom = 0.4f;
  // The other rider only counts fully if closer to the camera by at least this distance, m.
  // Otherwise the result is smaller, so that no rider disappears suddenly.
  constexpr float HidesFullyFrom = 1;
  constexpr int PointCount = 5;  // points of the player to check, from foot to head
  const Pose toHero{eye, LookRotation(hero.foot - eye)};
  const auto project = [&](Vector3 place) {
    const Vector3 at = toHero.PointToLocal(place);
    const float ahead = std::max(at.z, LeastDistance);
    return Vector3(at.x / ahead, at.y / ahead, ahead);
  };
  const Vector3 foot = project(other.foot), head = project(other.head), up = head - foot;
  const float nearer = project(hero.foot).z - foot.z;
  if (nearer < HidesFrom) return 0;
  float hidden = 0;
  for (int i = 0; i < PointCount; ++i) {
    const Vector3 playerPoint =
        project(glm::mix(hero.foot, hero.head, (float(i) + 0.5f) / PointCount));
    const Vector2 way(playerPoint - foot), along(up);
    const Vector3 riderPoint = foot + up * Clamp01(glm::dot(way, along) / glm::dot(along, along));
    const float playerHalfWidth = HalfWidth / playerPoint.z,
                riderHalfWidth = HalfWidth / riderPoint.z;
    hidden +=
        InverseLerp(riderHalfWidth + playerHalfWidth, std::abs(riderHalfWidth - playerHalfWidth),
                    glm::distance(Vector2(playerPoint), Vector2(riderPoint)));
  }
  return hidden / PointCount * InverseLerp(HidesFrom, HidesFullyFrom, nearer);
}

}  // namespace

bool ClearView::Holds(const Vehicle& vehicle, Vector3 place) {
  return vehicle.reach.Contains(Vector3(vehicle.toBody * Vector4(place, 1)));
}

float ClearView::LargestChange(const Shot& shot) {
  constexpr float FadeTime = 0.125f;       // s
  constexpr float FadeTimeInFall = 0.03f;  // s; shorter, because a fall is shown in slow motion
  constexpr float LongestPause = 0.3f;     // s; after a longer one, vehicles change at once
  const auto passed = float(shot.time - std::exchange(_time, shot.time));
  return shot.isCut || passed <= 0 || passed > LongestPause
             ? 1
             : passed / (shot.isHeroThrown ? FadeTimeInFall : FadeTime);
}

void ClearView::Look(const Shot& shot) {
  if (shot.isCutOut) return _faded.clear();
  const float largestChange = LargestChange(shot);
  std::vector<Vehicle> faded;           // `_faded` still has the vehicles of the last frame
  constexpr float HidingDistance = 14;  // m; vehicles farther away do not hide the player
  const Vector3 eye = shot.view.eye.position;
  struct Found {
    Vehicle vehicle;
    Bounds body;
    bool isBike;
    Matrix4 pose;
  };
  std::vector<Found> found;
  // During a fall, a hidden rival stays hidden until the camera jumps to another view. Otherwise
  // rivals who ride on would suddenly appear behind the player's bike.
  const auto staysHidden = [&](const void* whole) {
    return shot.isHeroThrown && !shot.isCut && Share(whole) == 0;
  };
  for (const DrawnMesh& thing : shot.meshes) {
    if (!thing.mesh || thing.shade != Shade::Cast || !thing.bones.empty()) continue;
    if (Distance(Vector3(thing.pose[3]), eye) > HidingDistance && !staysHidden(thing.whole))
      continue;
    const Bounds body = thing.mesh->GetBounds();
    const Vector3 more =
        thing.isSharp ? Vector3(Overhang, RiderHeight, FrontWheelReach) : Vector3(Overhang);
    const Vehicle vehicle{
        .whole = thing.whole,
        .toBody = glm::inverse(thing.pose),
        .reach = {body.min - Vector3(Overhang, Overhang, more.z), body.max + more}};
    found.push_back({vehicle, body, thing.isSharp, thing.pose});
  }
  // Finds the player's bike. This is the bike that `shot` names, or else the one nearest to the
  // player.
  std::optional<const void*> ownBike;  // the player's bike; not set while the player is not on it
  std::optional<Rider> playerOnBike;
  bool isFollowing = false;  // true if the camera looks where the player rides
  if (shot.hero && !shot.isHeroThrown) {
    // Cosine of the largest angle between the view and the direction of the bike.
    constexpr float Along = 0.8f;
    constexpr float OwnBikeDistance = 0.8f;  // m; a player farther away has left the bike
    const auto away = [&](const Found& bike) {
      if (shot.heroWhole && bike.vehicle.whole == shot.heroWhole) return -1.f;
      const Vector3 hero = Vector3(bike.vehicle.toBody * Vector4(*shot.hero + Up * 0.5f, 1));
      return bike.isBike ? Distance(bike.body.ClosestPoint(hero), hero) : INFINITY;
    };
    const auto nearest = std::ranges::min_element(found, {}, away);
    if (nearest != found.end() && away(*nearest) < OwnBikeDistance) {
      ownBike = nearest->vehicle.whole;
      playerOnBike.emplace(nearest->body, nearest->pose, HeadHeight);
      isFollowing = glm::dot(Vector3(nearest->pose[2]), shot.view.eye.rotation * Forward) > Along;
      found.erase(nearest);
    }
  }
  // True if somebody other than the player rides the bike. When a crash has thrown the player off,
  // only such bikes can hide the player.
  const auto isRidden = [&](const Vehicle& vehicle) {
    // A figure less than this many metres from the player's position is the player.
    constexpr float PlayerRadius = 1;
    return std::ranges::any_of(shot.meshes, [&](const DrawnMesh& figure) {
      if (figure.bones.empty() || figure.reach.IsEmpty()) return false;
      const Vector3 middle = figure.reach.Center();
      return Holds(vehicle, middle) && Distance(middle, *shot.hero) > PlayerRadius;
    });
  };
  // Returns how visible a rival is, 0 to 1. Rivals who hide the player are faint, so that the
  // player still sees where they are. Rivals right in front of the camera disappear, because they
  // would cover the whole road.
  const auto shareBefore = [&](const Rider& other, float away) {
    // A rival who hides this share of the player or more is drawn as faintly as possible.
    constexpr float HiddenShareLimit = 0.35f;
    // Metres from the camera. Rivals nearer than `GoneWithin` disappear. Rivals beyond
    // `FaintBeyond` stay faintly visible.
    constexpr float GoneWithin = 2.2f, FaintBeyond = 3.2f;
    return Lerp(1, BeforeHero * InverseLerp(GoneWithin, FaintBeyond, away),
                Hidden(*playerOnBike, other, eye) / HiddenShareLimit);
  };
  // True if the player has passed a car, so that only its end is left in the corner of the picture.
  const auto isPassed = [&](const Vehicle& car, const Bounds& body) {
    // Metres from the camera to the farther end of the car. The player's bike is as far ahead.
    constexpr float LeastAhead = 4.2f;
    constexpr float Along = 0.9f;  // cosine of the largest angle between the view and the car
    const Vector3 from = Vector3(car.toBody * Vector4(eye, 1));
    const Vector3 ahead = Vector3(car.toBody * Vector4(shot.view.eye.rotation * Forward, 0));
    const float farEnd = ahead.z > 0 ? body.max.z - from.z : from.z - body.min.z;
    const bool isBeside = from.x < body.min.x || from.x > body.max.x;
    return isFollowing && isBeside && std::abs(ahead.z) > Along && farEnd < LeastAhead;
  };
  for (auto& [vehicle, body, isBike, pose] : found) {
    const Bounds whole{body.min, body.max + Up * (isBike ? RiderHeight : 0)};
    const Vector3 from = Vector3(vehicle.toBody * Vector4(eye, 1));
    // Includes the front wheel, which reaches far ahead of the frame. It is the nearest part when
    // the camera looks back.
    const Bounds withWheel{whole.min, whole.max + Forward * (isBike ? FrontWheelReach : 0)};
    const float away = Distance(withWheel.ClosestPoint(from), from);
    vehicle.share = isBike ? InverseLerp(BikeGoneFrom, FadesFrom, away)
                           : float(away > GoneFrom && !isPassed(vehicle, body));
    // Between both distances, a rival stays as solid or invisible as in the last frame. A
    // half-transparent rival would look like a ghost.
    if (isBike && vehicle.whole && vehicle.share > 0 && vehicle.share < 1)
      vehicle.share = std::round(Share(vehicle.whole));
    if (isBike && ownBike) {
      vehicle.share = std::min(vehicle.share, shareBefore({body, pose, HeadHeight}, away));
    } else if (isBike && shot.hero && isRidden(vehicle)) {
      // Bikes closer than this to the line from the camera to the player are hidden, m.
      constexpr float HiddenNearLine = 0.5f;
      constexpr float HiddenNearCamera = 8;  // bikes closer than this to the camera are hidden, m
      const Vector3 hero = Vector3(vehicle.toBody * Vector4(*shot.hero + Up * 0.8f, 1));
      const float lineDistance = DistanceToSightLine(whole, from, hero);
      // A crash shows only the player. So the rival's bike disappears instead of being drawn
      // faintly.
      if (lineDistance < HiddenNearLine || away < HiddenNearCamera || staysHidden(vehicle.whole))
        vehicle.share = 0;
    }
    if (vehicle.whole)
      vehicle.share = MoveTowards(Share(vehicle.whole), vehicle.share, largestChange);
    if (vehicle.share < 1) faded.push_back(vehicle);
  }
  // Also checks riders who were thrown off their bikes, because they may come close to the camera.
  for (const DrawnMesh& figure : shot.meshes) {
    if (figure.bones.empty() || figure.reach.IsEmpty() || !shot.hero) continue;
    // A figure less than this many metres from the player's position is the player.
    constexpr float PlayerRadius = 1.2f;
    const Vector3 middle = figure.reach.Center();
    const float away = Distance(figure.reach.ClosestPoint(eye), eye);
    if (Distance(middle, *shot.hero) < PlayerRadius || ownBike == figure.whole) continue;
    const bool isRider = std::ranges::any_of(
        found, [&](const Found& bike) { return bike.vehicle.whole == figure.whole; });
    float share = InverseLerp(GoneFrom, FadesFrom, away);
    if (ownBike && !isRider)
      share = std::min(share, shareBefore({figure.reach, Matrix4(1), 0}, away));
    if (share < 1)
      faded.push_back(
          {.whole = figure.whole, .toBody = Matrix4(1), .reach = figure.reach, .share = share});
  }
  _faded = std::move(faded);
}

float ClearView::Share(const DrawnMesh& thing, const Bounds& bounds) const {
  float share = thing.share;
  // Returns the size of the object, m. Measures its mesh, because `bounds` get larger when the
  // object turns.
  const auto size = [&] {
    const Vector3 scale(Length(Vector3(thing.pose[0])), Length(Vector3(thing.pose[1])),
                        Length(Vector3(thing.pose[2])));
    return Length(thing.mesh->GetBounds().Size() * scale);
  };
  // True if the object is a part of the vehicle: inside it and smaller. The road is larger, so it
  // never counts as a part.
  const auto isPart = [&](const Vehicle& vehicle) {
    return Holds(vehicle, bounds.Center()) && size() < Length(vehicle.reach.Size());
  };
  for (const Vehicle& vehicle : _faded)
    if (thing.whole ? thing.whole == vehicle.whole : isPart(vehicle))
      share = std::min(share, vehicle.share * thing.share);
  return share;
}

float ClearView::Share(const void* whole) const {
  float share = 1;
  if (!whole) return share;
  for (const Vehicle& vehicle : _faded)
    if (whole == vehicle.whole) share = std::min(share, vehicle.share);
  return share;
}

}  // namespace engine
