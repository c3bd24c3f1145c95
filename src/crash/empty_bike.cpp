#include "crash/empty_bike.h"

#include "bike/moto_death.h"
#include "bike/rolling_parts.h"
#include "engine/physics/spin.h"
#include "traffic/traffic_car.h"

namespace game {

using engine::Vector3;

namespace {

constexpr engine::LayerMask Cars =
    engine::LayerBit(Layer::Traffic) | engine::LayerBit(Layer::KnockedOutCars);

}  // namespace

void EmptyBike::OnStart() {
  death->Died.Add(this, &EmptyBike::Fall);
  death->Alive.Add(this, &EmptyBike::StandUp);
  SetEnabled(false);
}

void EmptyBike::Fall() {
  MeetCar();
  _time = _shownTime = 0;
  for (int i = 0; i < 3; ++i) _stand[i] = engine::random::Range(leastStand[i], mostStand[i]);
  if (parts) parts->wrungBars = bars * _side;
  SetEnabled(true);
  Topple();
}

void EmptyBike::StandUp() {
  if (parts) parts->StraightenBars();
}

void EmptyBike::OnPhysicsStep() {
  _time += engine::Time::PhysicsStep;
  if (!death->IsDied()) return SetEnabled(false);
  _time < together ? Topple() : LieDown();
}

void EmptyBike::Topple() {
  StayWithCar();
  PushCar();
  body->velocity.y = std::min(body->velocity.y, mostUp);
  if (_time < glances)
    GlanceOff();
  else if (_car)
    body->velocity.x = engine::Clamp(body->velocity.x, -mostAside, mostAside);
  if (_time > 0 && _time < stands) FollowCar();
  if (_time < stands) return StandOnNose();
  body->angularVelocity = body->Rotation() * (topples * Vector3(1, _side, -_side));
}

/// Keeps the bike on its side until it stops. Otherwise its low centre of mass would set it up on
/// its wheels again.
void EmptyBike::LieDown() {
  constexpr float ApproachTime = 0.2f;  // the bike tries to reach its pose in this many seconds
  constexpr float Friction = 6;         // how strongly the road slows the lying bike, m/s²
  const float heading = engine::ToEuler(body->Rotation()).y;
  body->angularVelocity = engine::SpinToward(
      body->Rotation(), engine::FromEuler(0, heading, -90 * _side), ApproachTime);
  const Vector3 fall{0, body->velocity.y, 0};
  body->velocity = engine::MoveTowards(body->velocity, fall, Friction * engine::Time::PhysicsStep);
}

void EmptyBike::AddMotion() {
  if (_car) return;
  constexpr float FallTime = 0.4f;   // the visible bike takes this long to fall on its side, s
  constexpr float HalfWidth = 0.3f;  // of a lying bike, m
  _shownTime += engine::Time::Delta();
  const engine::Quaternion pose = model->transform.Rotation();
  const float roll =
      std::atan2((pose * engine::Right).y, (pose * engine::Up).y) * engine::RadiansToDegrees;
  const float fallen = engine::SmoothStep(0, 1, (_shownTime - stands) / FallTime);
  const float missing = engine::DeltaAngle(roll, -90 * _side) * fallen;
  const float lift = HalfWidth * std::abs(std::sin(missing * engine::DegreesToRadians));
  world.System<engine::AnimationSystem>().MoveInPicture(
      *model, {.position = engine::Up * lift, .turn = {0, 0, missing}});
}

void EmptyBike::MeetCar() {
  // Size of the space in which to look for the car that was hit, m.
  constexpr Vector3 SearchSize{4, 2, 8};
  const Vector3 place = body->Position();
  _car = nullptr;
  float nearest = INFINITY;
  for (const auto& car :
       _physics->OverlapBox(place + engine::Up, SearchSize, engine::NoRotation, Cars))
    if (const float away = engine::Distance(car->WorldBounds().Center(), place); away < nearest) {
      nearest = away;
      _car = car;
    }
  death->car = _car;
  _side = SideOfCar(_car ? _car->WorldBounds().Center() : place, place);
}

/// Moves the bike to the side of the car that it hit, so that the camera shows them side by side.
void EmptyBike::GlanceOff() {
  constexpr float ApproachTime = 0.1f;  // the bike tries to reach its place in this many seconds
  if (!_car) {
    body->velocity.x = -_side * glancesOff;
    return;
  }
  const float distanceToPlace =
      _car->WorldBounds().Center().x - _side * besideCar - body->Position().x;
  body->velocity.x = engine::Clamp(distanceToPlace / ApproachTime, -glancesOff, glancesOff);
}

/// Pushes the car that was hit aside and turns it a little, but keeps it on its wheels. The blow
/// alone would throw the light wreck into the air, and the camera would only see its underside.
void EmptyBike::PushCar() {
  const auto car = _car ? _car->Body() : nullptr;
  if (!car || car->isKinematic || _time > stands) return;
  constexpr float ApproachTime = 0.15f;  // the car tries to reach its pose in this many seconds
  const bool isOncoming = (car->Rotation() * engine::Forward).z < 0;
  const float heading = isOncoming ? 180.f : 0.f;
  car->angularVelocity = engine::SpinToward(
      car->Rotation(), engine::FromEuler(0, heading + turnsCar * _side, 0), ApproachTime);
  car->velocity.y = std::min(car->velocity.y, body->velocity.y);
  if (_time >= glances) return;
  // An oncoming car does not drive away from the bike. So the hit pushes it farther aside, until
  // the bike no longer hides it.
  constexpr float BesideOncoming = 1.7f;  // distance from the side of such a car to the bike, m
  constexpr float FastestPush = 9;        // m/s
  const float distance = _side * (_car->WorldBounds().Center().x - body->Position().x) -
                         _car->DrawnBounds().Size().x / 2;
  const float missing = isOncoming ? (BesideOncoming - distance) / ApproachTime : 0;
  car->velocity.x = _side * engine::Clamp(missing, pushesCar, FastestPush);
}

/// Keeps the bike just behind the car that it hit, so that the camera shows both.
void EmptyBike::FollowCar() {
  const auto carBody = _car ? _car->Body() : nullptr;
  if (!carBody || carBody->velocity.z <= 0) return;
  constexpr float ApproachTime = 0.15f;  // the bike tries to reach its place in this many seconds
  constexpr float LowestTruck = 2.4f;    // a car higher than this counts as a truck, m
  const engine::Bounds bounds = _car->WorldBounds();
  const float behind = bounds.Size().y > LowestTruck ? behindTruck : behindCar;
  const float distanceToPlace = bounds.min.z - behind - body->Position().z;
  body->velocity.z =
      carBody->velocity.z + engine::Clamp(distanceToPlace / ApproachTime, -mostBack, mostBack);
}

void EmptyBike::StandOnNose() {
  constexpr float ApproachTime = 0.07f;  // the bike tries to reach its pose in this many seconds
  constexpr float FastestRise = 4;       // highest speed at which the bike rises or sinks, m/s
  constexpr Vector3 FrontWheel = RollingParts::FrontWheel;
  const auto wantedRotation = engine::FromEuler(_stand.x, _stand.y * _side, -_stand.z * _side);
  body->angularVelocity = engine::SpinToward(body->Rotation(), wantedRotation, ApproachTime);
  const auto road = _physics->Raycast(body->Position() + engine::Up, -engine::Up, 3,
                                      engine::LayerBit(Layer::Level));
  if (!road) return;
  const auto heightOn = [&](Vector3 wheel) {
    return road->point.y + wheel.y - (body->Rotation() * wheel).y;
  };
  float height = heightOn(FrontWheel);
  if (_car) {
    // An oncoming truck pushes the bike's front up, so that the rear wheel is lower. If the truck
    // has pressed the bike deeper into the road than this, lifts the bike at once.
    constexpr float MostDepth = 0.2f;  // m
    height = std::max(height, heightOn(FrontWheel * Vector3(1, 1, -1)));
    const float depth = height - body->Position().y;
    if (depth > MostDepth) body->SetPosition(body->Position() + engine::Up * (depth - MostDepth));
  }
  body->velocity.y =
      engine::Clamp((height - body->Position().y) / ApproachTime, -FastestRise, FastestRise);
}

/// Moves the bike out of a car that it got stuck in, and slows it down to the speed of that car.
void EmptyBike::StayWithCar() {
  constexpr Vector3 BikeSize{0.7f, 1, 2.1f};  // m
  // If the car is more than this many metres away, the bike does not touch it.
  constexpr float TouchingDistance = 0.2f;
  const Vector3 middle = body->Position() + engine::Up * (BikeSize.y / 2);
  for (const auto& car : _physics->OverlapBox(
           middle, BikeSize + engine::Forward * (2 * TouchingDistance), engine::NoRotation, Cars)) {
    const bool isBehind = body->PreviousPose().position.z < car->WorldBounds().Center().z;
    const float ahead = isBehind ? 1.f : -1.f;
    const float gap = DistanceTo(*car, middle, engine::Forward * ahead) - BikeSize.z / 2;
    if (gap > TouchingDistance) continue;  // the car is too far away
    body->SetPosition(body->Position() + engine::Forward * (ahead * std::min(gap, 0.f)));
    const auto carBody = car->Body();
    const float excessSpeed = ahead * (body->velocity.z - (carBody ? carBody->velocity.z : 0));
    // Keeps the bike's speed in the first moment, so that the bike pushes the car.
    const bool hasFeltIt = _time > 0;
    if (hasFeltIt) body->velocity.z -= ahead * std::max(excessSpeed, 0.f);
  }
}

/// Returns the distance from `place` to the car, measured in this direction, m. If `place` is
/// inside the car, returns a negative value: how far to move it back until it is outside.
float EmptyBike::DistanceTo(const engine::Collider& car, Vector3 place, Vector3 direction) const {
  constexpr float SearchDistance = 9;  // only finds cars up to this many metres away
  for (const engine::Hit& hit : _physics->RaycastAll(place - direction * SearchDistance, direction,
                                                     2 * SearchDistance, Cars))
    if (hit.collider.Get() == &car) return hit.distance - SearchDistance;
  return INFINITY;
}

}  // namespace game
