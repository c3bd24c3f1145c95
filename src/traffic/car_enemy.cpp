#include "traffic/car_enemy.h"

#include <algorithm>

#include <fmt/format.h>

#include "road/lanes.h"
#include "road/layers.h"
#include "road/level_road_service.h"
#include "road/slip_road.h"
#include "traffic/car_horns.h"
#include "traffic/seeded_random.h"

namespace game {

using engine::Quaternion;
using engine::Vector3;

namespace {

constexpr float OutOfHaze = 0.5f;         // s
constexpr float SuspensionTravel = 0.2f;  // m
constexpr float FallenOff = 20;           // m below the road
constexpr float BridgeEnd = 130;          // m to the right: who leaves by a slip road is lost there
constexpr float CloseBehind = 9;          // m: an overtaken driver honks up to here
constexpr float InCorner = 10;            // m/s, round those of slip roads and side roads

float Chosen(const float (&range)[2]) {
  return engine::random::Range(range[0], range[1]);
}

}  // namespace

void CarEnemy::OnCreated() {
  _lights.emplace(*look);
  _halfLength = look->BodyBounds().Size().z / 2;
}

// --- onto the road

bool CarEnemy::PutOnRoad(const LevelRoadService& road, Vector3 position, Direction direction,
                         float speed) {
  if (speed < 0)
    throw std::invalid_argument(
        fmt::format("Speed can't be less than zero. But actually {}", speed));
  const auto& hubs = look->Wheels();
  Axles axles{-INFINITY, INFINITY};
  for (const CarRenderer::Wheel& wheel : hubs) {
    axles.front = std::max(axles.front, wheel.hub.z);
    axles.rear = std::min(axles.rear, wheel.hub.z);
  }
  _road = &road;
  _direction = direction;
  _speed = _safeSpeed = _pace = speed;
  _rails = RoadFollower::At(road, position, direction == Direction::Backward, axles);
  const bool isOnPlayersHalf = std::abs(position.x) < LaneWidth;
  if (_rails && isOnPlayersHalf && direction == Direction::Forward) _rails->detours = detours;
  if (_rails) transform.SetPose(_rails->GetPose());
  return _rails.has_value();
}

void CarEnemy::ChooseColor(int seed) {
  if (CarColors.empty()) return;
  const auto count = static_cast<int>(CarColors.size());
  const engine::Color color = CarColors[SeededRandom(seed).Next(0, count)];
  look->material.Set(engine::PaintSlot::Body, color);
  look->isTaxi = color == taxiColor;
}

void CarEnemy::SetReactionCoefficient(float coefficient) {
  _reactionCoefficient = coefficient;
}

/// All that a life may have changed. The body first, and before it meets anybody.
void CarEnemy::OnEnabled() {
  ++_generation;
  body->mass = mass;
  body->isKinematic = true;
  body->useGravity = false;
  body->drag = wreck.drag;
  body->angularDrag = wreck.angularDrag;
  body->velocity = transform.Forward() * _speed;
  body->angularVelocity = engine::Zero;
  body->ForgetForces();
  for (const auto& wheel : wheels) wheel->SetEnabled(false);
  object.layer = Layer::Traffic;

  _isKilled = _isParked = _isLeaving = _isGone = false;
  _hasReacted = _hasReactedOnRival = false;
  _isChangingLane = false;
  _parkingPlace.reset();
  _slipRoad = nullptr;
  _isJoining = _hasRoomToJoin = _hasJoined = false;
  _scoredBy.clear();
  look->wheelTurn = look->steerAngle = look->dip = look->lean = 0;
  look->wheelLifts.clear();
  _clearness = 0;
  look->SetClearness(_clearness);
  _lights->TurnOn();
  look->Straighten();
}

// --- driving

/// Wrecks, riders who lie on the road, and whoever has braked for them.
void CarEnemy::LookAhead() {
  if (!_rails) return;
  ShowLaneChange();
  constexpr engine::LayerMask InTheWay =
      engine::LayerBit(Layer::Traffic) | engine::LayerBit(Layer::KnockedOutCars) |
      engine::LayerBit(Layer::FlyingRider) | engine::LayerBit(Layer::RestingRider);
  const Vector3 forward = transform.Forward();
  const float reach = _speed * _speed / (2 * driver.braking) + driver.keptDistance;
  const Vector3 size{look->BodyBounds().Size().x, 1, reach};
  const Vector3 middle =
      transform.Position() + forward * (_halfLength + reach / 2) + engine::Up * (size.y / 2 + 0.2f);
  _safeSpeed = _speed;
  for (const auto& thing : _physics->OverlapBox(middle, size, transform.Rotation(), InTheWay)) {
    const auto other = thing->object.GetInParents<engine::RigidBody>();
    if (!other || other == body) continue;
    const engine::Bounds bounds = thing->WorldBounds();
    const float way = (bounds.Center().z - CarPosition().z) * engine::Sign(forward.z) -
                      bounds.Size().z / 2 - _halfLength;
    const float itsSpeed = std::max(0.f, glm::dot(other->velocity, forward));
    const float toStop = (_pace * _pace - itsSpeed * itsSpeed) / (2 * driver.braking);
    if (thing->object.layer != Layer::Traffic && way < toStop) {
      ReactOnObstacle(bounds.Center(), 0);
      return;
    }
    MindWhatIsAhead(way, itsSpeed);
  }
  if (hazards)
    for (const RoadHazards::Blocked& hazard : *hazards) MindHazard(hazard);
}

/// A gate that begins to shut, say. Whoever can no longer stop hurries through.
void CarEnemy::MindHazard(const RoadHazards::Blocked& hazard) {
  constexpr float Slack = 1;  // m
  const float place = CarPosition().x, half = look->BodyBounds().Size().x / 2;
  if (hazard.place.min.x > place + half || hazard.place.max.x < place - half) return;
  const bool isForward = _direction == Direction::Forward;
  const float way = WayTo(isForward ? hazard.place.min.z : hazard.place.max.z) - _halfLength;
  const float toStop = _pace * _pace / (2 * driver.braking);
  if (way + Slack < driver.keptDistance + toStop && _pace > 1) return;
  if (way > 0) MindWhatIsAhead(way, std::max(0.f, isForward ? hazard.speed : -hazard.speed));
}

void CarEnemy::MindWhatIsAhead(float way, float itsSpeed) {
  const float room = std::max(0.f, way - driver.keptDistance);
  _safeSpeed = std::min(_safeSpeed, std::sqrt(itsSpeed * itsSpeed + 2 * driver.braking * room));
}

/// For a siren the two lanes part in the middle. Before what lies in his way he swerves to the edge
/// of the road with smoking tyres, and the other lane stays free.
void CarEnemy::ReactOnObstacle(Vector3 place, float reactionSpeed) {
  constexpr float Least = 0.2f;
  constexpr float Aside = 2.9f, HalfWay = 1.8f;  // m from the middle of the road; from him
  if (!IsCruising()) return;
  const float care = std::max(Least, 1 - reactionSpeed);
  if (WayTo(place.z) > 0 && std::abs(CarPosition().x - place.x) < HalfWay) {
    const float outward = engine::Sign(Line()) * engine::Sign(transform.Right().x);
    SteerAway(outward * driver.pullOverAngle * care, driver.swerveBrake);
  } else if (_direction == Direction::Forward && std::abs(Line()) < LaneWidth) {
    ChangeLine(engine::Lerp(Line(), engine::Sign(Line()) * Aside, care));
  }
}

void CarEnemy::ShowLaneChange() {
  constexpr float Ahead = 25, Noticeable = 0.5f;  // m
  const float shift = _rails->ShiftAhead(Ahead) * engine::Sign(transform.Right().x);
  const bool isChanging = std::abs(shift) > Noticeable;
  if (isChanging && !_isChangingLane) _lights->Blink(shift > 0 ? CarSide::Right : CarSide::Left);
  _isChangingLane = isChanging;
}

void CarEnemy::Drive() {
  if (!_rails) {
    const float rolled = glm::dot(body->velocity, body->Rotation() * engine::Forward);
    look->wheelTurn += rolled * engine::Time::PhysicsStep;
    return;
  }
  const float allowed = std::min({_safeSpeed, SpeedToPark(), SpeedOnSlipRoad()});
  const bool isBraking = allowed < _pace;
  _lights->SetBraking(isBraking || _safeSpeed < 1);
  const float before = _pace, most = isBraking ? driver.braking : driver.acceleration;
  _pace = engine::MoveTowards(_pace, allowed, most * engine::Time::PhysicsStep);
  look->wheelTurn += _pace * engine::Time::PhysicsStep;
  if (_rails->Advance(_pace * engine::Time::PhysicsStep)) {
    const engine::Pose pose = _rails->GetPose();
    const float turned =
        glm::dot(pose.rotation * engine::Forward, body->Rotation() * engine::Right);
    Sway((_pace - before) / engine::Time::PhysicsStep, turned * _pace / engine::Time::PhysicsStep);
    body->MoveTo(pose);
    SaveLightOnDeck();
  } else {
    _isGone = true;
  }
  if (_isJoining && !_rails->IsOnBranch()) {
    _isJoining = false;
    _slipRoad = nullptr;
  }
}

/// Else his lamps would mirror on the wet road below.
void CarEnemy::SaveLightOnDeck() {
  constexpr float Above = 0.3f;  // m
  if (_parkingPlace && _rails->Height() > Above) _lights->Darken();
}

/// In m/s², forward and to the right. The body hangs on springs: it follows late.
void CarEnemy::Sway(float acceleration, float sideways) {
  constexpr float Dip = 0.16f, Lean = 0.45f;  // degrees for each m/s²
  constexpr float Most = 2.5f;                // degrees
  constexpr float Late = 7;                   // 1/s
  const auto follow = [](float& angle, float wanted) {
    angle =
        engine::Lerp(angle, engine::Clamp(wanted, -Most, Most), Late * engine::Time::PhysicsStep);
  };
  follow(look->dip, -acceleration * Dip);
  follow(look->lean, -sideways * Lean);
}

void CarEnemy::LeaveRails() {
  if (!_rails) return;
  look->dip = look->lean = 0;
  _rails.reset();
  body->isKinematic = false;
  body->useGravity = true;
}

void CarEnemy::MoveBack(float way) {
  if (_parkingPlace) *_parkingPlace -= way;
  if (_rails && !_rails->MoveBack(way)) _isGone = true;
}

void CarEnemy::SteerAway(float steerAngle, float brakeTorque) {
  LeaveRails();
  SetWheels(steerAngle, brakeTorque);
  _lights->SetBraking(brakeTorque > 0);
}

/// The springs hold the car as it stands in the model; a lighter one has softer springs.
void CarEnemy::SetWheels(float steerAngle, float brakeTorque) {
  constexpr float Pressed = 0.5f, Gravity = 9.81f, Damping = 0.5f;
  const float carried = body->mass / static_cast<float>(wheels.size());  // kg
  const float spring = carried * Gravity / (Pressed * SuspensionTravel);
  for (size_t i = 0; i < wheels.size(); ++i) {
    engine::WheelCollider& wheel = *wheels[i];
    const CarRenderer::Wheel& drawn = look->Wheels()[i];
    wheel.center = drawn.hub + engine::Up * (Pressed * SuspensionTravel);
    wheel.radius = drawn.radius;
    wheel.suspensionDistance = SuspensionTravel;
    wheel.suspensionSpring.spring = spring;
    wheel.suspensionSpring.damper = 2 * Damping * std::sqrt(spring * carried);
    wheel.steerAngle = drawn.isSteered ? steerAngle : 0;
    wheel.brakeTorque = brakeTorque;
    wheel.SetEnabled(true);
  }
  look->steerAngle = steerAngle;
}

void CarEnemy::BeginForceParking(CarSide side) {
  if (_isParked) return;
  _isParked = true;
  _lights->Blink(side);
  SteerAway(driver.pullOverAngle * static_cast<float>(side), driver.parkingBrake);
}

bool CarEnemy::CanPark() const {
  return IsCruising() && category == CarCategoryId::SmallCar;
}

void CarEnemy::ParkAt(const ParkingPlace& parking) {
  const Vector3 place = parking.place;
  _isParked = true;
  _parkingPlace = place.z;
  if (parking.isInLane) {
    _rails->detours = nullptr;  // they lead the others past him
    _lights->Warn();
    return;
  }
  const bool isOncoming = _direction == Direction::Backward;
  const float straight = isOncoming ? -parking.straight : parking.straight;
  _rails->ownShift = LaneShift::Beyond(place.z - straight, isOncoming, place.x,
                                       parking.Beginning(Line()) - parking.straight);
  _rails->ownShift->height = place.y;
}

void CarEnemy::StandAt(const ParkingPlace& place) {
  ParkAt(place);
  body->Teleport(_rails->GetPose());
}

float CarEnemy::SpeedToPark() const {
  constexpr float Crawl = 0.4f;  // m/s
  if (!_parkingPlace) return _speed;
  const float room = std::max(0.f, WayTo(*_parkingPlace));
  const float speed = std::sqrt(2 * driver.brakingToPark * room);
  return speed < Crawl ? 0 : speed;
}

void CarEnemy::TakeSlipRoad(const SlipRoad& slipRoad) {
  _slipRoad = &slipRoad;
  _rails->Branch(slipRoad.path);
}

void CarEnemy::JoinFrom(const SlipRoad& slipRoad, float distance, int waiting) {
  constexpr float CarLength = 8;  // m, with some room
  _slipRoad = &slipRoad;
  _isJoining = _hasJoined = true;
  _rails->detours = detours;
  _rails->JoinFrom(slipRoad.path, distance);
  _waitsAt = slipRoad.line - CarLength * static_cast<float>(waiting);
  if (IsTurningIn()) _pace = SpeedOnSlipRoad();
  body->Teleport(_rails->GetPose());
}

bool CarEnemy::IsTurningIn() const {
  return _isJoining && _slipRoad->line > 0;
}

bool CarEnemy::WaitsBehind(const CarEnemy& other) const {
  constexpr float SetsOff = 15;  // m; then he is as fast as in the corner
  return IsTurningIn() && other._isJoining && other._slipRoad == _slipRoad &&
         other._waitsAt > _waitsAt && other._rails->Distance() < other._waitsAt + SetsOff;
}

float CarEnemy::WayLostToJoin(float seconds) const {
  const bool isSlow = IsTurningIn();
  const float slower = _speed - (isSlow ? InCorner : _pace);  // m/s
  const float corner = isSlow ? (_slipRoad->path.Length() - _rails->Distance()) / InCorner : 0;
  const float inCorner = std::min(seconds, corner);
  const float gaining = std::min(seconds - inCorner, slower / driver.acceleration);
  return slower * (inCorner + gaining) - driver.acceleration * gaining * gaining / 2;
}

float CarEnemy::SpeedOnSlipRoad() const {
  constexpr float Corner = 14, GentleBrakes = 1.5f;  // m before the overpass; m/s²
  if (!_slipRoad) return _speed;
  if (_slipRoad->line > 0) {
    const float room = _waitsAt - _rails->Distance();
    if (room < 0 || _hasRoomToJoin) return InCorner;
    const float speed = std::sqrt(2 * driver.brakingToPark * room);
    return speed < 1 ? 0 : std::min(speed, InCorner);
  }
  const float behind = _slipRoad->Past(CarPosition().z);
  if (_isJoining) {
    constexpr float Line = 128;  // m behind the overpass: here he gives way
    if (behind < Corner) return InCorner;
    if (_hasRoomToJoin || behind > Line) return _speed;
    const float speed = std::sqrt(2 * driver.brakingToPark * std::max(0.f, Line - 1 - behind));
    return speed < 1 ? 0 : std::min(speed, _speed);
  }
  const float room = std::max(0.f, -behind - Corner);
  return std::sqrt(InCorner * InCorner + 2 * GentleBrakes * room);
}

// --- hits

void CarEnemy::OnCollisionEnter(const engine::Collision& collision) {
  if (horns && collision.object.layer == Layer::Vehicle) horns->Silence(*this);
  if (_isKilled || collision.object.layer == Layer::FlyingRider) return;
  // Who lands on a ramp or rides up it does it no harm; only a hit from the side does.
  const Vector3 impulse = collision.impulse;
  const Vector3 counted =
      IsRampCar() ? transform.Right() * glm::dot(impulse, transform.Right()) : impulse;
  if (engine::Length(counted) <= wreck.knockOutImpulse) return;
  Vector3 at = engine::Zero;
  for (const auto& point : collision.contacts) at += point.position;
  KillTrafficCar(impulse, collision.contacts.empty()
                              ? body->WorldCenterOfMass()
                              : at / static_cast<float>(collision.contacts.size()));
}

/// On rails the blow could not move it: now it goes on as if it had been free all along.
void CarEnemy::KillTrafficCar(Vector3 impulse, Vector3 at) {
  if (_rails) {
    const Quaternion rotation = body->Rotation();
    const Vector3 torque = glm::cross(at - body->WorldCenterOfMass(), impulse);
    body->velocity += impulse / body->mass;
    body->SetPosition(body->Position() + impulse / body->mass * engine::Time::PhysicsStep);
    body->angularVelocity = rotation * ((glm::conjugate(rotation) * torque) / body->Inertia());
  }
  _isKilled = true;
  ShowDent(impulse, at);
  const float side = engine::random::Value() < 0.5f ? -1.f : 1.f;
  body->mass = mass * wreck.remainingMass;  // its inertia follows
  SteerAway(side * Chosen(wreck.steerAngle), wreck.brake);
  _lights->Darken();
  CarKilled();
}

void CarEnemy::ShowDent(Vector3 impulse, Vector3 at) {
  constexpr float Least = 0.12f, Most = 0.5f, ForEach = 1 / 70'000.f;  // m, and m for each N s
  const float strength = engine::Length(impulse);
  if (strength <= 0) return;
  const float depth = engine::Clamp(strength * ForEach, Least, Most);
  const engine::Pose pose = body->GetPose();
  const Vector3 way = glm::conjugate(pose.rotation) * (impulse / strength);
  look->Dent(pose.PointToLocal(at), way * depth);
}

// --- each frame

bool CarEnemy::React(const BikeOnRoad& player) {
  // A frame after the hit: who hit it has felt it by then.
  if (_isKilled) {
    object.layer = Layer::KnockedOutCars;
    body->velocity.y = std::min(body->velocity.y, wreck.mostUp);
  }
  if (!_rails) ShowWheels();
  ShowSmoke();
  ShowDust();
  if (transform.Position().y < -FallenOff - 100) _isGone = true;
  if (_slipRoad && transform.Position().x > BridgeEnd) Leave();
  ShowInHaze();

  const float ahead = player.position.z - transform.Position().z;  // m by which the player leads
  _lights->Update(engine::Time::Delta(), std::abs(ahead));
  if (!player.isThere || _isKilled || _isParked) return false;
  if (_direction == Direction::Forward) {
    ReactOnOvertake(player, ahead);
    return false;
  }
  const bool hadReacted = _hasReacted;
  ReactOnIncoming(player, ahead, _hasReacted);
  return _hasReacted && !hadReacted;
}

void CarEnemy::ReactOnRival(const BikeOnRoad& rival) {
  const float ahead = rival.position.z - transform.Position().z;
  if (_direction == Direction::Forward || _isKilled || _isParked) return;
  const bool isHeadOn = std::abs(rival.position.x - transform.Position().x) < driver.sameLane;
  if (isHeadOn) ReactOnIncoming(rival, ahead, _hasReactedOnRival);
}

void CarEnemy::ShowWheels() {
  look->wheelLifts.resize(wheels.size());
  for (size_t i = 0; i < wheels.size(); ++i)
    look->wheelLifts[i] = wheels[i]->HubPosition().y - look->Wheels()[i].hub.y;
}

/// Wheels lock under hard brakes, and on a car that nobody drives any more.
void CarEnemy::ShowSmoke() {
  constexpr float Slow = 5;         // m/s
  constexpr float DeepDown = 1.2f;  // degrees: so far only hard brakes press a nose
  const bool isHeld = _rails ? look->dip > DeepDown
                             : wheels.front()->brakeTorque > 0 && wheels.front()->IsGrounded();
  brakeSmoke->emits = isHeld && engine::Length(body->velocity) > Slow;
}

/// From the rear wheel that rolls on sand.
void CarEnemy::ShowDust() {
  constexpr float Slow = 10;  // m/s
  dust->emits = false;
  if (engine::Length(body->velocity) < Slow) return;
  for (const CarRenderer::Wheel& wheel : look->Wheels()) {
    if (wheel.hub.z > 0 || _road->IsPaved(transform.PointToWorld(wheel.hub))) continue;
    dust->emits = true;
    dust->transform.SetLocalPosition({wheel.hub.x, 0.15f, wheel.hub.z});
  }
}

void CarEnemy::ShowInHaze() {
  const float wanted = _isLeaving ? 0 : 1;
  if (_clearness == wanted) {
    _isGone |= _isLeaving;
    return;
  }
  _clearness = engine::MoveTowards(_clearness, wanted, engine::Time::Delta() / OutOfHaze);
  look->SetClearness(_clearness);
}

void CarEnemy::ReactOnOvertake(const BikeOnRoad& player, float ahead) {
  const Vector3 place = transform.Position();
  const float aside = place.x - player.position.x;
  if (std::abs(aside) < driver.nextLane && ahead > 0 && ahead < CloseBehind)
    if (!std::exchange(_hasReacted, true)) Honk(driver.honkWhenPassed, 0.33f);
  // Squeezed past, not flown over.
  const bool isSqueezed = std::abs(aside) < 3 && ahead > -2 && ahead < 3;
  if (isSqueezed && _rails && player.position.y - place.y < 1)
    SteerAway(engine::Sign(aside) * Chosen(driver.swerveAngle), driver.swerveBrake);
}

void CarEnemy::ReactOnIncoming(const BikeOnRoad& bike, float ahead, bool& hasReacted) {
  const Vector3 place = transform.Position();
  const float aside = std::abs(place.x - bike.position.x);
  if (aside > driver.nextLane || ahead > 1) return;
  const bool isHeadOn = aside < driver.sameLane;
  if (isHeadOn && !hasReacted && ahead > -driver.flashFrom) _lights->FlashHeadlights();
  const bool isNear = ahead > -driver.honkFrom && ahead < 0;
  if (isNear && !std::exchange(hasReacted, true)) Honk(driver.honkHeadOn, 1);

  const float height = engine::Clamp(bike.position.y - place.y, 1, 3);
  const float reach =
      std::max(engine::Clamp(driver.reactionDistance * _reactionCoefficient, 20, 80),
               bike.speed * engine::Clamp(driver.reactionPerSpeed * _reactionCoefficient, 0.2f, 1));
  if (isHeadOn && _rails && ahead < 0 && -ahead < reach * height)
    BeginForceParking(place.x > 0 ? CarSide::Left : CarSide::Right);  // to the road's edge
}

void CarEnemy::Honk(float chance, float durationFactor) {
  if (horns && engine::random::Value() <= chance) horns->Honk(*this, durationFactor);
}

// --- who has overtaken it

bool CarEnemy::ScoredBy(engine::Handle overtakeRegister) const {
  return std::find(_scoredBy.begin(), _scoredBy.end(), overtakeRegister) != _scoredBy.end();
}

void CarEnemy::MarkAsOvertaken(engine::Handle overtakeRegister) {
  _scoredBy.push_back(overtakeRegister);
}

}  // namespace game
