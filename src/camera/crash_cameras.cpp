#include "camera/crash_cameras.h"

#include "bike/car_control.h"
#include "bike/moto_death.h"
#include "camera/free_part.h"
#include "effects/fall_sparks.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "race/race.h"
#include "riders/ragdoll.h"
#include "road/layers.h"

namespace game {

using engine::Clamp;
using engine::Lerp;
using engine::Vector2;
using engine::Vector3;

namespace {

/// What can get in the camera's way. Rivals don't count, because they are hidden near the camera.
constexpr auto Obstacles =
    engine::LayerBit(Layer::Traffic) | engine::LayerBit(Layer::KnockedOutCars) |
    engine::LayerBit(Layer::Screens) | engine::LayerBit(Layer::RestingProps) |
    engine::LayerBit(Layer::Vehicle) | engine::LayerBit(Layer::FallenBikes);

/// True if something that goes from `from` along `way` meets the box.
bool Meets(const engine::Bounds& box, Vector3 from, Vector3 way) {
  float first = 0, last = 1;
  for (int axis = 0; axis < 3; ++axis) {
    const float low = box.min[axis] - from[axis], high = box.max[axis] - from[axis];
    if (way[axis] == 0) {
      if (low > 0 || high < 0) return false;
      continue;
    }
    const auto [enters, leaves] = std::minmax({low / way[axis], high / way[axis]});
    first = std::max(first, enters);
    last = std::min(last, leaves);
  }
  return first <= last;
}

engine::Bounds Widened(const engine::Bounds& box, float by) {
  return {box.min - by, box.max + by};
}

/// The sun of a crash is low. Its light is weak, because the road would reflect it into the camera.
constexpr WantedSun LowSun{
    .height = 6.2f, .radius = 1.7f, .disc = 1.2f, .light = 0.45f, .onRider = 1.2f};

}  // namespace

// --- what both shots have in common

void CrashCamera::Constructor(engine::Physics& physics, const Race& race) {
  _physics = &physics;
  _race = &race;
}

void CrashCamera::Follow(engine::Ref<engine::SceneObject> hip) {
  _hip = hip;
  _isNew = true;
  const auto body = hip ? hip->Get<engine::RigidBody>() : nullptr;
  Speed = body ? body->velocity : engine::Zero;
  const auto camera = Get<engine::Camera>();
  if (!camera) return;
  camera->layers &= ~engine::LayerBit(Layer::Extras);
  if (const auto edges = Get<engine::VignetteEffect>()) edges->settings = {.intensity = darkEdges};
}

void CrashCamera::OnExit() {
  _hip = nullptr;
  const auto camera = Get<engine::Camera>();
  if (!camera) return;
  camera->layers |= engine::LayerBit(Layer::Extras);
  if (const auto edges = Get<engine::VignetteEffect>()) edges->settings = {};
}

void CrashCamera::LateCalculate() {
  if (!_hip) return;
  const bool isCut = std::exchange(_isNew, false);
  const Vector3 hip = _hip->transform.Position(), best = BestPlace(hip);
  const Vector3 detour = FreePlace(best, hip) - best;
  _detour = engine::MoveTowards(_detour, detour,
                                isCut ? INFINITY : glideSpeed * engine::Time::RealDelta());
  Position = best + _detour;
  Aim(hip, isCut);
}

engine::Quaternion CrashCamera::Toward(Vector3 place) const {
  return engine::LookRotation(place - Position) * engine::AngleAxis(tilt, engine::Forward);
}

float CrashCamera::Road(Vector3 place) const {
  constexpr float SearchAbove = 12, SearchBelow = 30;  // m from `place`
  const auto road = _physics->Raycast(place + engine::Up * SearchAbove, -engine::Up,
                                      SearchAbove + SearchBelow, engine::LayerBit(Layer::Level));
  return road ? road->point.y : 0;
}

/// Returns the free place that is nearest to the best one, or the best one if none is free.
Vector3 CrashCamera::FreePlace(Vector3 best, Vector3 hip) const {
  constexpr float Step = 0.6f;  // between two places that are tried, m
  best.x = Clamp(best.x, farthestLeft, farthestRight);
  const std::vector<Thing> things = ThingsNear(best);
  if (IsFree(best, hip, things)) return best;
  const float top = Road(best) + highest;
  Vector3 nearest = best;
  float least = INFINITY;
  for (float y = best.y; y < top; y += Step)
    for (float x = farthestLeft; x <= farthestRight; x += Step) {
      const float detour = std::hypot(x - best.x, y - best.y);
      if (detour >= least || !IsFree({x, y, best.z}, hip, things)) continue;
      nearest = {x, y, best.z};
      least = detour;
    }
  return nearest;
}

std::vector<CrashCamera::Thing> CrashCamera::ThingsNear(Vector3 place) const {
  constexpr float FastestApproach = 130;  // m/s
  const Vector3 size{2 * (farthestRight - farthestLeft), 4 * highest,
                     2 * FastestApproach * foresees};
  const Vector3 own = _hip->Get<engine::RigidBody>()->velocity;
  std::vector<Thing> things;
  for (const auto& thing : _physics->OverlapBox(place, size, engine::NoRotation, Obstacles)) {
    const auto body = thing->Body();
    const bool isRival = body && body->Get<CarControl>() && &body->object != _race->player.Get();
    if (isRival || MovesAlong(*thing)) continue;
    const Vector3 velocity = body ? body->velocity : engine::Zero;
    things.push_back({thing->DrawnBounds(), (velocity - own) * foresees});
  }
  return things;
}

/// True if the rider is seen from this place, and if nothing comes too close to it soon.
bool CrashCamera::IsFree(Vector3 place, Vector3 hip, const std::vector<Thing>& things) const {
  // What the rider lies on, such as the roof of a car, doesn't hide the rider.
  constexpr float HalfRider = 0.3f;  // m
  return std::ranges::none_of(things, [&](const Thing& thing) {
    return Meets(Widened(thing.bounds, keepsAway), place, -thing.way) ||
           (Meets(thing.bounds, place, hip - place) &&
            !Widened(thing.bounds, HalfRider).Contains(hip));
  });
}

// --- bike and rider

void MotoDeathCamera::Follow(engine::Ref<engine::SceneObject> hip) {
  CrashCamera::Follow(hip);
  _bike = _race->player;
  if (!_bike) return;
  const Vector3 bike = _bike->transform.Position();
  const auto car = Companion();
  _side = car ? engine::Sign(car->DrawnBounds().Center().x - bike.x) : 1;
  Sun = LowSun;
  if (const auto camera = Get<engine::Camera>()) camera->highestScenery = highestScenery;
}

void MotoDeathCamera::OnExit() {
  CrashCamera::OnExit();
  if (const auto camera = Get<engine::Camera>()) camera->highestScenery = 90;
  if (const auto sparks = _bike ? _bike->Get<FallSparks>() : nullptr) sparks->GiveLightBack();
}

engine::Ref<engine::Collider> MotoDeathCamera::Companion() const {
  return _bike ? _bike->Get<MotoDeath>()->car : nullptr;
}

bool MotoDeathCamera::MovesAlong(const engine::Collider& thing) const {
  const auto body = thing.Body();
  return &thing == Companion().Get() || (body && &body->object == _bike.Get());
}

Vector3 MotoDeathCamera::BestPlace(Vector3 hip) {
  const Vector3 bike = _bike ? _bike->transform.Position() : hip;
  const Vector3 place{(bike.x + hip.x) / 2 + _side * beside, 0, std::min(bike.z, hip.z) - behind};
  return {place.x, Road({place.x, bike.y, place.z}) + aboveRoad, place.z};
}

/// Returns what the picture shows, as seen from the camera with this rotation.
MotoDeathCamera::Frame MotoDeathCamera::Seen(engine::Quaternion rotation, Vector3 hip) const {
  constexpr float HighestHip = 2.4f, HalfRider = 0.8f;                  // m above the bike; m
  constexpr float Seat = 0.6f, HalfBike = 1.1f;                         // m above the road; m
  constexpr float HalfLimb = 0.06f, HalfEngine = 0.4f, HalfCar = 1.1f;  // m
  const auto inView = [&](Vector3 place) { return glm::conjugate(rotation) * (place - Position); };
  Frame frame;
  if (const auto figure = _hip->GetInParents<Ragdoll>())
    for (const RagdollBone& bone : figure->ragDollBones) {
      const engine::Bounds limb = bone.collider->DrawnBounds();
      frame.rider.Add(inView(limb.min), HalfLimb);
      frame.rider.Add(inView(limb.max), HalfLimb);
    }
  else
    frame.rider.Add(inView(hip), HalfRider);
  const Vector3 bike = _bike ? _bike->transform.Position() : hip;
  frame.bike.Add(inView(bike + engine::Up * Seat), HalfEngine);
  frame.all = frame.rider;
  frame.all.Add(inView(bike + engine::Up * Seat), HalfBike);
  frame.all.Add(inView(bike + engine::Up * HighestHip), HalfRider);
  if (const auto car = Companion()) frame.all.Add(inView(NearSide(*car)), HalfCar);
  return frame;
}

/// Returns the corner of the car that is nearest to the bike. If the car is far beside the bike or
/// passes it, returns a place beside the bike.
Vector3 MotoDeathCamera::NearSide(const engine::Collider& car) const {
  constexpr float Farthest = 1.5f;  // from the bike, m
  const engine::Bounds bounds = car.DrawnBounds();
  const Vector3 bike = _bike->transform.Position();
  const float side = _side > 0 ? bounds.min.x : bounds.max.x;
  return {Clamp(side, bike.x - Farthest, bike.x + Farthest), bounds.Center().y,
          std::max(bounds.min.z, bike.z)};
}

/// Keeps the sun between the bike and the car.
void MotoDeathCamera::PlaceSun(bool isCut) {
  constexpr float Farthest = 8;                         // degrees from the middle of the picture
  constexpr float Speed = 40;                           // degrees/s, in real time
  constexpr float BesideCar = 0.4f, BesideBike = 1.3f;  // m
  if (!_bike) return;
  const auto car = Companion();
  const Vector3 below = car ? NearSide(*car) - engine::Right * (_side * BesideCar)
                            : _bike->transform.Position() + engine::Right * (_side * BesideBike);
  const float wanted =
      Clamp(engine::DeltaAngle(Heading(Rotation * engine::Forward), Heading(below - Position)),
            -Farthest, Farthest);
  Sun->side =
      engine::MoveTowards(Sun->side, wanted, isCut ? INFINITY : Speed * engine::Time::RealDelta());
}

void MotoDeathCamera::Aim(Vector3 hip, bool isCut) {
  // The picture widens in the first time, and narrows in the second, s, in real time. A rider who
  // only looks flat for a moment hardly changes it.
  constexpr float WidensIn = 0.15f, NarrowsIn = 0.25f, TurnsIn = 0.05f;
  const float real = engine::Time::RealDelta();
  engine::Quaternion rotation = Toward(hip);
  float height = 1;
  for (int i = 0; i < 2; ++i) {  // sizes are only exact near the middle of the screen
    const Frame frame = Seen(rotation, hip);
    Area both = frame.rider;
    both.Add(frame.bike);
    const float riderHeight = frame.rider.Size().y;
    height = frame.all.Height();
    if (!isCut) {
      height = Clamp(height, riderHeight / mostShare, riderHeight / leastShare);
      height = Lerp(_height, height, real / (height > _height ? WidensIn : NarrowsIn));
    }
    height = std::max(height, both.Height());
    // If not everything fits, rider and bike come first.
    const Vector2 room = Vector2(height * WidthToHeight, height) / 2.f;
    const Vector2 middle = glm::clamp(frame.all.Middle(), both.high - room, both.low + room);
    rotation = Toward(Position + rotation * Vector3(middle, 1));
  }
  Rotation = isCut ? rotation : Lerp(Rotation, rotation, real / TurnsIn);
  _height = height;
  FieldOfView = FitToWidth(2 * std::atan(height / 2) * engine::RadiansToDegrees, world);
  PlaceSun(isCut);
}

// --- the rider alone

void ThrownRiderCamera::Follow(engine::Ref<engine::SceneObject> hip) {
  CrashCamera::Follow(hip);
  // The camera is on the side that faces the middle of the road.
  const float middle = (farthestLeft + farthestRight) / 2;
  _side = hip && hip->transform.Position().x > middle ? -1.f : 1.f;
  Sun = LowSun;
  Sun->side = _side * sunBeside;
  if (hip) _followed = hip->transform.Position();
}

Vector3 ThrownRiderCamera::BestPlace(Vector3 hip) {
  // A car can lift or push the rider by half a metre in one picture. The camera follows smoothly.
  constexpr float CatchUpTime = 0.15f;  // s, in real time
  _followed += _hip->Get<engine::RigidBody>()->velocity * engine::Time::Delta();
  _followed = Lerp(_followed, hip, engine::Time::RealDelta() / CatchUpTime);
  if (engine::Distance(_followed, hip) > farthestFromHip)
    _followed = hip + engine::Normalized(_followed - hip) * farthestFromHip;
  const Vector3 place = _followed + Vector3(_side * beside, aboveRider, -behind);
  return {place.x, std::max(place.y, hip.y + leastAboveRider), place.z};
}

void ThrownRiderCamera::Aim(Vector3, bool) {
  Rotation = Toward(_followed) * engine::AngleAxis(-raised, engine::Right);
  FieldOfView = FitToWidth(fieldOfView, world);
}

}  // namespace game
