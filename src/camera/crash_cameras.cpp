#include "camera/crash_cameras.h"

#include "bike/moto_death.h"
#include "effects/fall_sparks.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigid_body.h"
#include "engine/render/camera.h"
#include "engine/render/near_surface.h"
#include "race/race.h"
#include "riders/ragdoll.h"
#include "road/layers.h"

namespace game {

using engine::Clamp;
using engine::Clamp01;
using engine::Lerp;
using engine::Vector3;

namespace {

constexpr auto Cars = engine::LayerBit(Layer::Traffic) | engine::LayerBit(Layer::KnockedOutCars);
constexpr auto Obstacles = engine::LayerBit(Layer::DamageToPlayer);  // road works and their signs
constexpr auto Others = engine::LayerBit(Layer::RestingProps) | engine::LayerBit(Layer::HitProps) |
                        engine::LayerBit(Layer::FlyingRider) |
                        engine::LayerBit(Layer::RestingRider);
// The camera is at least this many metres above the rider, so that players see some road.
constexpr float LeastHeightAboveRider = 0.3f;
constexpr uint32_t Extras = engine::LayerBit(Layer::Extras);

}  // namespace

void MotoDeathCamera::Constructor(engine::World& world, engine::Physics& physics,
                                  const Race& race) {
  _world = &world;
  _physics = &physics;
  _race = &race;
}

void MotoDeathCamera::OnStart() {
  _camera = Get<engine::Camera>();
  if (_camera) _camera->BeforeCulling.Add(this, &MotoDeathCamera::StepAside);
}

void MotoDeathCamera::OnExit() {
  _target = nullptr;
  if (!_camera) return;
  _camera->eye.reset();
  _camera->layers |= Extras;
  _camera->clearSky.clear();
  if (const auto edges = Get<engine::VignetteEffect>()) edges->settings = {};
}

/// Starts to follow the rider, from the place where the camera was during the race.
void MotoDeathCamera::Follow(engine::Ref<engine::SceneObject> target) {
  _target = target;
  _time = -CameraStep;
  _risen = _rest = _beside = 0;
  _pushed = engine::Zero;
  _speeds = {};
  if (!target) return;
  const Vector3 hip = _lastHip = target->transform.Position(), eye = transform.Position();
  _lastPlace = eye;
  _behind = Clamp(hip.z - eye.z, 2.5f, 7);
  _aside = eye.x - hip.x;
  _above = eye.y - Road(eye);
  Rotation = transform.Rotation();
  if (!_camera) return;
  FieldOfView = _camera->fieldOfView;
  _camera->layers &= ~Extras;
  if (const auto edges = Get<engine::VignetteEffect>()) edges->settings = {.intensity = darkEdges};
}

float MotoDeathCamera::Road(Vector3 place) const {
  // Looks for the road from `SearchAbove` metres above `place` to `SearchBelow` metres below it.
  constexpr float SearchAbove = 12, SearchBelow = 30;
  const auto road = _physics->Raycast(place + engine::Up * SearchAbove, -engine::Up,
                                      SearchAbove + SearchBelow, engine::LayerBit(Layer::Level));
  return road ? road->point.y : 0;
}

/// Returns the speed of the rider's hip. Uses the median of the last three steps, because a car can
/// move the rider by metres in a single step.
Vector3 MotoDeathCamera::SpeedOf(Vector3 hip) {
  std::rotate(_speeds.begin(), _speeds.begin() + 1, _speeds.end());
  _speeds.back() = (hip - _lastHip) / CameraStep;
  _lastHip = hip;
  return engine::Median(_speeds);
}

void MotoDeathCamera::StayBehind(Vector3 bike, Vector3 hip, Vector3 velocity, float height,
                                 float rate) {
  // The camera is on the side of the rider that faces the middle of the road: -1 is left, 1 is
  // right.
  const float side = hip.x > (farthestLeft + farthestRight) / 2 ? -1.f : 1.f;
  if (_time < together) {
    // If rider and bike move apart, the camera moves back at once. Otherwise it would hit the bike.
    const float apart = std::hypot(bike.x - hip.x, bike.y - hip.y);
    const float wantedBehind = hip.z - std::min(bike.z, hip.z) + behindBoth + backForWidth * apart;
    _behind = std::max(wantedBehind, Lerp(_behind, wantedBehind, rate * CameraStep));
    ChooseSide(bike, hip, velocity);
    _aside = Lerp(_aside, (bike.x - hip.x) / 2 + _beside, rate * CameraStep);
    _above = Lerp(_above, aboveRoad, rate * CameraStep);
  } else {
    _behind = behind + backForHeight * _risen;
    _aside = Lerp(_aside, side * aside, rate * CameraStep);
    _above =
        std::max(Lerp(_above, height + above, rate * CameraStep), height + LeastHeightAboveRider);
  }
}

/// Chooses the side on which the camera can stay lowest. Most obstacles leave one side free.
void MotoDeathCamera::ChooseSide(Vector3 bike, Vector3 hip, Vector3 velocity) {
  // First tries the side on which the bike has hit a car. Seen from there, the car is beside the
  // bike and not behind it.
  if (_time < CameraStep / 2) _beside = _turn * besideBoth;
  float lowest = HeightBeside(bike, hip, velocity, _beside);
  if (lowest <= 0) return;
  for (const float share : {1.f, 0.5f, 0.f, -0.5f, -1.f, 1.5f, -1.5f}) {
    const float beside = _turn * besideBoth * share;
    const float height = HeightBeside(bike, hip, velocity, beside);
    if (height >= lowest) continue;
    lowest = height;
    _beside = beside;
  }
}

float MotoDeathCamera::HeightBeside(Vector3 bike, Vector3 hip, Vector3 velocity,
                                    float beside) const {
  const float x = (bike.x + hip.x) / 2 + beside;
  return HeightToClear({Clamp(x, farthestLeft, farthestRight), hip.y, hip.z - _behind}, velocity,
                       foresees, clearance);
}

void MotoDeathCamera::FixedCalculate() {
  if (!_target) return;
  _time += CameraStep;
  // The new view is on the screen one step later. So `hip` and `bike` are the positions that the
  // rider's hip and the bike will have then.
  const Vector3 place = _target->transform.Position();
  const Vector3 velocity = SpeedOf(place);
  const Vector3 hip = place + velocity * CameraStep;
  const auto player = _race->player;
  const auto body = player ? player->Get<engine::RigidBody>() : nullptr;
  const bool isTogether = _time < together;
  // In its first step, the camera jumps to the rider. A gradual transition would take too long,
  // because the game runs in slow motion.
  const bool isFirst = _time < CameraStep / 2;
  const Vector3 bike = !body     ? hip
                       : isFirst ? body->transform.Position()
                                 : body->Position() + body->velocity * CameraStep;
  const bool leavesBike = !isTogether && _time - CameraStep < together;
  IsCut = isFirst || leavesBike;
  if (const auto sparks = player ? player->Get<FallSparks>() : nullptr; sparks && leavesBike)
    sparks->GiveLightBack();
  const float rate = IsCut ? 1 / CameraStep : placeRate;

  const float road = Road(hip);
  if (IsCut) _risen = 0;  // after a jump, old obstacles are no longer in the camera's way
  if (isFirst) _turn = body ? engine::Sign(body->angularVelocity.y) : 1;
  // While bike and rider are still together, uses the bike's velocity for both, because the rider's
  // velocity is unknown at first.
  Vector3 commonVelocity = body && isTogether ? body->velocity : velocity;
  Speed = commonVelocity;
  // The camera's own speed is unknown in the first steps. Rider and bike keep about half of theirs.
  constexpr float KeptSpeed = 0.5f;
  const bool hasSpeed = _time > (float(_speeds.size()) - 0.5f) * CameraStep;
  if (!hasSpeed) commonVelocity *= KeptSpeed;
  StayBehind(bike, hip, commonVelocity, hip.y - road, rate);
  Position = {Clamp(hip.x + _aside, farthestLeft, farthestRight), 0, hip.z - _behind};
  const float ground = Road({Position.x, road, Position.z});
  Position.y = ground + _above;
  // Uses the camera's own speed to keep it clear of obstacles until the next step.
  const Vector3 cameraVelocity =
      IsCut || !hasSpeed ? commonVelocity : (Position - _lastPlace) / CameraStep;
  _lastPlace = Position;
  // Jumps only over what would hit the camera. `Avoid` moves it away from what passes beside it.
  constexpr float HalfCamera = 0.3f;  // m
  const float heightNow = HeightToClear(Position, cameraVelocity, 2 * CameraStep, HalfCamera);
  // While rider and bike are together, looks for obstacles only half as far ahead. That is enough,
  // because the camera can also pass obstacles at the side.
  float heightSoon =
      HeightToClear(Position, cameraVelocity, isTogether ? foresees / 2 : foresees, clearance);
  if (isTogether)
    heightSoon = std::max(heightSoon, HeightBeside(bike, hip, commonVelocity, _beside));
  if (!isTogether && IsHidden(hip)) heightSoon = std::max(heightSoon, _above + _risen + 1);
  // The camera is twice as far from rider and bike as from the rider alone. So it can rise twice as
  // fast then.
  _risen = engine::MoveTowards(_risen, std::max(0.f, heightSoon - _above),
                               (IsCut                          ? INFINITY
                                : heightSoon > _above + _risen ? riseSpeed * (isTogether ? 2 : 1)
                                                               : sinkSpeed) *
                                   CameraStep);
  _risen = std::max(_risen, heightNow - _above);
  // Keeps the camera below ceilings. Also limits `_risen`, from which the next step calculates the
  // camera's height.
  const float height = std::min(_above + _risen, Highest(Position, cameraVelocity.z));
  _risen = std::max(height - _above, 0.f);
  Position.y = ground + height;

  constexpr float LyingSpeed = 4;   // a slower rider counts as lying still, m/s
  constexpr float RestRate = 0.9f;  // how fast the camera changes to its view of a lying rider, 1/s
  _rest = engine::MoveTowards(_rest, engine::Length(velocity) < LyingSpeed ? 1.f : 0.f,
                              RestRate * CameraStep);
  Look(hip);
}

/// Returns a height at which the camera touches nothing in the next `seconds`. Such a height always
/// exists, because nothing on the road is higher than `highest`. Bikes don't count: those close to
/// the camera are not drawn (see ClearView).
float MotoDeathCamera::HeightToClear(Vector3 place, Vector3 velocity, float seconds,
                                     float margin) const {
  const float ground = Road(place);
  const Vector3 ahead = engine::Forward * (velocity.z * seconds);
  constexpr float HighestApproachSpeed = 130;  // highest speed of anything that comes closer, m/s
  constexpr float LongestSearch = 95;  // length of the space in which to look for obstacles, m
  const Vector3 size{2 * margin, 2 * highest,
                     std::min(2 * margin + HighestApproachSpeed * seconds * 2, LongestSearch)};
  struct Span {
    float bottom, top;  // lower and upper end of an obstacle, m above the road
  };
  // The bike stays behind the car that it hit, and so does the camera (see EmptyBike). From the
  // car's loose parts, `Avoid` keeps away.
  const bool isTogether = _time < together;
  const auto death = _race->player ? _race->player->Get<MotoDeath>() : nullptr;
  const auto carAhead = death && isTogether ? death->car : nullptr;
  std::vector<Span> inTheWay;
  for (const auto& thing : _physics->OverlapBox({place.x, ground + highest, place.z}, size,
                                                engine::NoRotation, Cars | Obstacles | Others)) {
    if (thing == carAhead && thing->Body() && thing->Body()->velocity.z > 0) continue;
    if (isTogether && thing->object.layer == Layer::HitProps) continue;
    const auto body = thing->Body();
    if (body && body->Get<CarControl>()) continue;  // a rival, maybe on the layer of road works
    engine::Bounds bounds = thing->WorldBounds();
    const Vector3 ownWay = body ? body->velocity * seconds : engine::Zero;
    // How the obstacle moves as seen from the camera.
    const Vector3 relativeWay = ownWay - ahead;
    bounds.Add({bounds.min + relativeWay, bounds.max + relativeWay});
    // The picture may still show the obstacle where it was one step ago.
    const Vector3 lastStep = (body ? body->velocity - velocity : -velocity) * -CameraStep;
    bounds.Add({bounds.min + lastStep, bounds.max + lastStep});
    if (bounds.min.x > place.x + margin || bounds.max.x < place.x - margin ||
        bounds.min.z > place.z + margin || bounds.max.z < place.z - margin)
      continue;
    inTheWay.push_back({bounds.min.y - ground, bounds.max.y - ground});
  }
  std::ranges::sort(inTheWay, {}, &Span::bottom);
  float height = 0;
  for (const Span& thing : inTheWay)
    if (thing.bottom < std::max(height, _above) + margin)
      height = std::max(height, thing.top + margin);
  return height;
}

float MotoDeathCamera::Highest(Vector3 place, float speed) const {
  const Vector3 size{1, 8, 2 * (clearance + std::min(std::abs(speed) * foresees, 40.f))};
  const bool isOpen = _physics
                          ->OverlapBox({place.x, Road(place) + size.y, place.z}, size,
                                       engine::NoRotation, engine::LayerBit(Layer::Ceilings))
                          .empty();
  return isOpen ? highestInTheOpen : highest;
}

bool MotoDeathCamera::IsHidden(Vector3 hip) const {
  // Ignores things less than this many metres from the rider, such as the car that was hit.
  constexpr float IgnoredNearRider = 1.3f;
  const Vector3 eye = transform.Position(), toRider = hip - eye;
  const float length = engine::Length(toRider) - IgnoredNearRider;
  return length > 0 && _physics->Raycast(eye, toRider, length, Cars | Obstacles).has_value();
}

void MotoDeathCamera::Look(Vector3 hip) {
  if (_time < together) {
    std::tie(Rotation, FieldOfView) = FrameBoth(Position);
    return;
  }
  const Vector3 toHip = engine::Normalized(hip - Position);
  const float height = hip.y - Road(hip);
  const float wantedTilt = tilt * Clamp01(height);
  // Shows more sky while the rider flies.
  const float angleDown = std::asin(-toHip.y) * engine::RadiansToDegrees;
  const float lift = Clamp(angleDown - FieldOfView * (0.5f - sky), 0, mostLift * FieldOfView);
  const engine::Quaternion wanted =
      engine::LookRotation(toHip) * engine::AngleAxis(wantedTilt, engine::Forward) *
      engine::AngleAxis(Lerp(-lift, restPitch, engine::SmoothStep(0, 1, _rest)), engine::Right);
  const float share = IsCut ? 1 : turnRate * CameraStep;
  Rotation = Lerp(Rotation, wanted, share);
  const float usualDistance = std::hypot(behind, aside, above);
  const float distance = engine::Distance(Position, hip);
  const float wantedFieldOfView =
      fieldOfView * std::pow(usualDistance / std::max(distance, usualDistance), keepsLarge);
  FieldOfView = Lerp(FieldOfView, wantedFieldOfView, IsCut ? 1 : placeRate * CameraStep);
}

std::pair<engine::Quaternion, float> MotoDeathCamera::FrameBoth(Vector3 eye,
                                                                float lastOpening) const {
  constexpr float HalfLimbWidth = 0.07f;  // half the width of an arm or a leg, m
  constexpr float HalfFrameSize = 0.25f;  // half the size of the bike's frame, m
  constexpr float HalfRiderSize = 0.35f;  // half the size of the rider's body, m
  constexpr float SeatHeight = 0.75f;     // height of the bike's seat above the road, m
  // Three circles that cover the bike: the wheels and the tail. Each has a middle and a radius, m.
  constexpr std::array<std::pair<Vector3, float>, 3> Outline{
      {{{0, 0.33f, 0.72f}, 0.42f}, {{0, 0.33f, -0.72f}, 0.42f}, {{0, 1, -1}, 0.15f}}};
  constexpr float SparksLength = 1;       // the picture shows this much of the sparks, if it can, m
  constexpr float HalfLimbLength = 0.4f;  // from the middle of a limb to its end, m
  constexpr float WidthToHeight = 0.56f;  // width of the screen, as a share of its height
  // The zoom changes slowly, because a spinning rider looks tall and flat in turn. It only hurries
  // if the rider would look too small.
  constexpr float ZoomTime = 0.5f;  // the zoom catches up in this time, s, in real time
  // Largest change of the zoom in one frame, as a share. A rider who only looks flat for a moment
  // hardly changes it.
  constexpr float MostZoom = 0.028f, MostZoomIn = 0.02f;
  struct Part {
    engine::Vector2 low{INFINITY, INFINITY}, high{-INFINITY, -INFINITY};
    engine::Vector2 Middle() const { return (low + high) / 2.f; }
    /// Returns half the height of the smallest picture that shows this whole area.
    float HalfHeight() const {
      return std::max((high.x - low.x) / WidthToHeight, high.y - low.y) / 2;
    }
  };
  const Vector3 hip = _target->transform.Position();
  const auto figure = _target->GetInParents<Ragdoll>();
  const auto toward = [&](Vector3 direction) {
    return engine::LookRotation(direction) * engine::AngleAxis(tilt, engine::Forward);
  };
  engine::Quaternion rotation = toward(hip - eye);
  const float last = std::tan(lastOpening / 2 * engine::DegreesToRadians);
  float halfHeight = 1;
  // Aims at the rider first, and then at the middle between rider and bike. More than one round is
  // needed because sizes are only exact near the middle of the screen.
  for (int i = 0; i < 3; ++i) {
    // Areas of the picture. `him`: the rider. `tall`: the rider's height. `wheels`: the whole bike.
    // `sparks`: the sparks beside its front wheel. `all`: rider, bike and car. `core`: the rider's
    // body and the bike's frame, which must never be cut off.
    Part him, tall, wheels, sparks, all, core;
    const auto add = [&](Part& part, Vector3 place, float room) {
      const Vector3 inView = glm::conjugate(rotation) * (place - eye);
      const float distance = std::max(inView.z, 0.5f);
      const engine::Vector2 onScreen = engine::Vector2(inView) / distance;
      part.low = glm::min(part.low, onScreen - room / distance);
      part.high = glm::max(part.high, onScreen + room / distance);
    };
    add(him, hip, HalfLimbWidth);
    if (figure)
      for (const RagdollBone& bone : figure->ragDollBones) {
        add(him, bone.collider->transform.PointToWorld(engine::Up * HalfLimbLength), HalfLimbWidth);
        const engine::Bounds limb = bone.collider->DrawnBounds();
        for (const float y : {limb.min.y, limb.max.y})
          for (const float z : {limb.min.z, limb.max.z}) add(tall, {limb.Center().x, y, z}, 0);
      }
    else
      tall = him;
    all = him;
    add(core, hip, HalfRiderSize);
    if (_race->player) {
      const engine::Transform& bike = _race->player->transform;
      const Vector3 seat = bike.Position() + engine::Up * SeatHeight;
      add(core, seat, HalfFrameSize);
      for (const auto& [place, room] : Outline) {
        add(wheels, bike.PointToWorld(place), room);
        add(all, bike.PointToWorld(place), room);
      }
      for (const Vector3 corner : CarBehind(seat)) add(all, corner, 0);
      const Vector3 frontWheel = bike.PointToWorld(Outline[0].first);
      const float side = Clamp(4 * (bike.Rotation() * engine::Forward).x, -1, 1);
      add(sparks, frontWheel, 0);
      add(sparks, frontWheel + engine::Right * (side * SparksLength), 0);
    }
    // Zooms in on a rider who lies flat in the air, because that rider would look too small. The
    // bike's wheels may then be outside the picture.
    const float halfRiderHeight = (tall.high.y - tall.low.y) / 2, halfOfAll = all.HalfHeight();
    halfHeight = Clamp(halfRiderHeight / mostShare, halfOfAll, edge * halfOfAll);
    if (last > 0) halfHeight = Lerp(last, halfHeight, engine::Time::RealDelta() / ZoomTime);
    halfHeight = std::min(halfHeight, halfRiderHeight / leastShare);
    if (last > 0) halfHeight = Clamp(halfHeight, last * (1 - MostZoomIn), last * (1 + MostZoom));
    halfHeight = std::max(halfHeight, core.HalfHeight());
    const engine::Vector2 room{halfHeight * WidthToHeight, halfHeight};
    engine::Vector2 middle = all.Middle();
    for (const Part& part : {sparks, wheels, him, core}) {
      const engine::Vector2 a = part.high - room, b = part.low + room;
      middle = glm::clamp(middle, glm::min(a, b), glm::max(a, b));
    }
    rotation = toward(rotation * Vector3(middle, 1));
  }
  const float opening = 2 * std::atan(halfHeight) * engine::RadiansToDegrees;
  return {rotation, Clamp(opening, leastFieldOfView, fieldOfViewOfBoth)};
}

/// Returns the left and right end of the car that was hit, so that the camera shows this car, too.
/// If the car is not ahead of the bike, returns the position of the bike twice.
std::array<Vector3, 2> MotoDeathCamera::CarBehind(Vector3 bike) const {
  // The camera begins to include a car that is `IncludedFrom` metres ahead of the bike. From
  // `WholeFrom` metres on, it shows the whole car.
  constexpr float IncludedFrom = 1, WholeFrom = 3;
  constexpr float WidestShownCar = 1;  // the sides of wider cars may be cut off, m
  const auto car = _race->player->Get<MotoDeath>()->car;
  if (!car) return {bike, bike};
  const engine::Bounds bounds = car->DrawnBounds();
  const Vector3 middle = bounds.Center();
  const float share =
      engine::SmoothStep(0, 1, engine::InverseLerp(IncludedFrom, WholeFrom, middle.z - bike.z));
  const float halfWidth = std::min(bounds.Size().x, WidestShownCar) / 2;
  return {Lerp(bike, middle - engine::Right * halfWidth, share),
          Lerp(bike, middle + engine::Right * halfWidth, share)};
}

void MotoDeathCamera::StepAside() {
  if (!_target) return _camera->eye.reset();
  const engine::Pose own = transform.WorldPose();
  const Vector3 hip = _target->transform.Position();
  // True in the first frame of the fall, and when the camera jumps from the bike to the rider.
  const bool isCut = !_camera->eye || (IsCut && _time >= together);
  // If a car suddenly throws or stops the rider, the camera goes along at once and does not wait
  // for the next physics step. Then it slowly returns to its usual distance.
  constexpr float LongestLag = 1;        // m
  constexpr float DistanceTime = 0.25f;  // s, in real time
  const float distance = Clamp(hip.z - own.position.z, _behind - LongestLag, _behind + LongestLag);
  _distance =
      isCut ? distance : Lerp(_distance, distance, engine::Time::RealDelta() / DistanceTime);
  Vector3 place{own.position.x, own.position.y, hip.z - _distance};
  if (_time >= together) place.y = std::max(place.y, hip.y + LeastHeightAboveRider);
  const float returnSpeed = comesBack * std::max(1.f, engine::Length(_pushed));
  _pushed = engine::MoveTowards(_pushed, engine::Zero, returnSpeed * engine::Time::Delta());
  Avoid(place);

  const Vector3 eye = place + _pushed;
  engine::Quaternion rotation;
  if (_time < together) {
    std::tie(rotation, _opening) = FrameBoth(eye, isCut ? 0 : _opening);
    _camera->fieldOfView = _opening;
  } else {
    // Keeps the rider at the same place on the screen as in the last physics step, but never too
    // far from the middle.
    const engine::Quaternion toHim = engine::LookRotation(hip - eye);
    rotation = toHim * glm::conjugate(engine::LookRotation(hip - own.position)) * own.rotation;
    const float mostAngle = mostLift * _camera->fieldOfView;
    const float angle = engine::Angle(rotation * engine::Forward, toHim * engine::Forward);
    if (angle > mostAngle) rotation = Lerp(rotation, toHim, 1 - mostAngle / angle);
  }
  constexpr float TurnTime = 0.04f;  // the camera follows a turn in this time, s, in real time
  if (!isCut)
    rotation = Lerp(_camera->eye->rotation, rotation, engine::Time::RealDelta() / TurnTime);
  _camera->eye = engine::Pose{eye, rotation};
  if (_time < together) PlaceSun(*_camera->eye, isCut);
  if (isCut) ClearSky(*_camera->eye);
}

void MotoDeathCamera::PlaceSun(const engine::Pose& eye, bool isCut) {
  constexpr float MostTurn = 40;  // how fast the sun moves on the screen, degrees/s in real time
  _sun = Heading(SunPlace() - eye.position);
  const float wanted = Clamp(engine::DeltaAngle(Heading(eye.rotation * engine::Forward), _sun),
                             -farthestSun, farthestSun);
  SunSide =
      isCut ? wanted : engine::MoveTowards(*SunSide, wanted, MostTurn * engine::Time::RealDelta());
}

/// Returns a place below the sun: beside the car that was hit, on the side of the bike. If no car
/// is ahead, returns a place near the rear wheel, because the sparks fly to the other side.
Vector3 MotoDeathCamera::SunPlace() const {
  constexpr float BesideBike = 1.3f;  // m
  constexpr float BesideCar = 0.3f;   // m
  // Until slow motion begins, the hit pushes the car aside and ahead. The sun waits beside the
  // place where the car will be then.
  constexpr float PushTime = 0.28f;                     // s
  constexpr float PushedAside = 1.6f, PushedAhead = 2;  // m
  constexpr float Turned = 22 * engine::DegreesToRadians;
  if (!_race->player) return _target->transform.Position() + engine::Forward;
  const Vector3 bike = _race->player->transform.Position();
  const auto car = _race->player->Get<MotoDeath>()->car;
  const auto body = car ? car->Body() : nullptr;
  if (!body || car->WorldBounds().Center().z < bike.z)
    return bike - engine::Right * (_turn * BesideBike);
  const engine::Bounds bounds = car->DrawnBounds();
  const Vector3 size = car->WorldBounds().Size();
  const float left = Clamp01(1 - _time / PushTime);
  const float turned = Turned * left;
  const float halfWidth = (size.x * std::cos(turned) + size.z * std::sin(turned)) / 2;
  return {bounds.Center().x + _turn * (PushedAside * left - halfWidth - BesideCar), bike.y,
          bounds.min.z + PushedAhead * left};
}

void MotoDeathCamera::ClearSky(const engine::Pose& eye) {
  _camera->clearSky.clear();
  if (_time >= together) return;
  // The camera moves about this far ahead until slow motion begins, m.
  constexpr float Travel = 3;
  constexpr float BesideRider = 9, BelowRider = 8.5f;  // degrees
  constexpr float BesideSun = 3, BelowSun = 5;         // degrees; the horizon hides its lower edge
  constexpr float SunMoves = 4;  // degrees by which the sun moves away from the car meanwhile
  const Vector3 place = eye.position + engine::Forward * Travel;
  const auto clear = [&](float heading, float beside, float below) {
    const auto slope = [](float angle) { return std::tan(angle * engine::DegreesToRadians); };
    _camera->clearSky.push_back(
        {place, slope(heading - beside), slope(heading + beside), slope(below), _camera->roadBend});
  };
  clear(Heading(_target->transform.Position() - eye.position), BesideRider, BelowRider);
  clear(_sun - _turn * SunMoves / 2, BesideSun + SunMoves / 2, BelowSun);
  // If the camera has to avoid a car, it moves behind the bike. From there, the sun is straight
  // ahead.
  clear(0, BesideSun, BelowSun);
}

void MotoDeathCamera::Avoid(Vector3 place) {
  // To get away from objects, the camera moves at most `Tries` times. The first `SidewaysTries`
  // moves lead away from the nearest object, the others lead upward.
  constexpr int Tries = 8, SidewaysTries = 5;
  // If an object is less than this many metres away, its direction is unknown.
  constexpr float TouchingDistance = 0.01f;
  for (int i = 0; i < Tries; ++i) {
    const Vector3 eye = place + _pushed;
    const auto near = engine::FindNearSurface(*_world, eye, leastDistance, _camera->layers);
    if (near.distance >= leastDistance) return;
    // Moves to the side or up, but never forward. Otherwise something that flies behind the rider
    // would push the camera ahead of itself.
    const Vector3 fromSurface{eye.x - near.point.x, eye.y - near.point.y, 0};
    const float distance = engine::Length(fromSurface);
    // Near the walls beside the road, moves the camera back over the road.
    if (eye.x > farthestRight - leastDistance)
      _pushed.x -= leastDistance;
    else if (eye.x < farthestLeft + leastDistance)
      _pushed.x += leastDistance;
    else if (i >= SidewaysTries || distance < TouchingDistance)
      _pushed.y += leastDistance;
    else
      _pushed += fromSurface * ((leastDistance + TouchingDistance) / distance - 1);
  }
}

}  // namespace game
