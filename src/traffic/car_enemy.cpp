#include "traffic/car_enemy.h"

#include <algorithm>

#include <fmt/format.h>

#include "data/static_data_service.h"
#include "road/layers.h"
#include "traffic/car_horns.h"
#include "traffic/seeded_random.h"

namespace game {

using engine::Quaternion;
using engine::Time;
using engine::Vector3;

void CarEnemy::Constructor(engine::Physics& physics, const StaticDataService& staticData) {
  const DrivingStaticData& driving = staticData.Driving();
  route.settings = &driving.Pace;
  driver.settings = &driving.Driver;
  driver.physics = &physics;
  _wreck = &driving.Wreck;
}

void CarEnemy::OnCreated() {
  _lights.emplace(*look);
  _halfLength = look->BodyBounds().Size().z / 2;
}

// --- placing

bool CarEnemy::PutOnRoad(const LevelRoadService& road, Vector3 position, Direction direction,
                         float speed) {
  if (speed < 0)
    throw std::invalid_argument(
        fmt::format("Speed can't be less than zero. But actually {}", speed));
  _road = &road;
  if (!route.Begin(road, position, direction, speed, wheels.GetAxles())) return false;
  transform.SetPose(route.GetPose());
  return true;
}

void CarEnemy::ChooseColor(int seed) {
  if (CarColors.empty()) return;
  const auto count = static_cast<int>(CarColors.size());
  const engine::Color color = CarColors[SeededRandom(seed).Next(0, count)];
  look->material.Set(engine::PaintSlot::Body, color);
  look->isTaxi = color == taxiColor;
}

/// Makes the car like new before it is used again. Resets the body first, before the car can touch
/// anything.
void CarEnemy::OnEnabled() {
  ++_generation;
  body->mass = mass;
  body->isKinematic = true;
  body->useGravity = false;
  body->drag = _wreck->drag;
  body->angularDrag = _wreck->angularDrag;
  body->velocity = transform.Forward() * route.FreeSpeed();
  body->angularVelocity = engine::Zero;
  body->ForgetForces();
  wheels.Begin();
  object.layer = Layer::Traffic;

  driver.Begin();
  _isKilled = _isLeaving = _isGone = false;
  _scoredBy.clear();
  look->dip = look->lean = look->aside = 0;
  _clearness = 0;
  look->SetClearness(_clearness);
  _lights->TurnOn();
  look->Straighten();
}

// --- driving

void CarEnemy::Drive() {
  if (!IsOnRails()) {
    if (driver.HasPulledOver() && !_isKilled) wheels.Steer(driver.AngleToEdge());
    wheels.Roll(glm::dot(body->velocity, body->Rotation() * engine::Forward) * Time::PhysicsStep);
    return;
  }
  const float before = Speed(), safe = driver.SafeSpeed();
  const bool goesOn = route.Drive(safe);
  _lights->SetBraking(route.IsBraking() || safe < 1);
  wheels.Roll(Speed() * Time::PhysicsStep);
  if (!goesOn) {
    _isGone = true;
    return;
  }
  const engine::Pose pose = route.GetPose();
  const float turned = glm::dot(pose.rotation * engine::Forward, body->Rotation() * engine::Right);
  Sway((Speed() - before) / Time::PhysicsStep, turned * Speed() / Time::PhysicsStep);
  body->MoveTo(pose);
  // Switches the lights off if the car parks on a deck above the road. Otherwise the road below
  // would reflect them.
  if (route.IsOnDeck()) _lights->Darken();
}

/// Tilts the body on its springs, with a delay. `acceleration` is measured forward, and
/// `sideways` to the right, both in m/s².
void CarEnemy::Sway(float acceleration, float sideways) {
  constexpr float DipPerAcceleration = 0.16f;  // car's tilt forward or back, degrees for each m/s²
  constexpr float LeanPerAcceleration = 0.45f;  // car's tilt to the side, degrees for each m/s²
  constexpr float LargestTilt = 2.5f;           // degrees
  constexpr float TiltRate = 7;                 // how fast the car's body tilts, 1/s
  const auto follow = [](float& angle, float wanted) {
    angle = engine::Lerp(angle, engine::Clamp(wanted, -LargestTilt, LargestTilt),
                         TiltRate * Time::PhysicsStep);
  };
  follow(look->dip, -acceleration * DipPerAcceleration);
  follow(look->lean, -sideways * LeanPerAcceleration);
}

void CarEnemy::MoveBack(float distance) {
  if (!route.MoveBack(distance)) _isGone = true;
}

bool CarEnemy::IsCruising() const {
  return IsOnRails() && !IsParked() && !route.IsOnSlipRoad() && !_isLeaving;
}

void CarEnemy::SteerAway(float steerAngle, float brakeTorque) {
  if (IsOnRails()) {
    route.LeaveRails();
    look->dip = look->lean = 0;
    body->isKinematic = false;
    body->useGravity = true;
  }
  wheels.Carry(steerAngle, brakeTorque);
  _lights->SetBraking(brakeTorque > 0);
}

void CarEnemy::ParkAt(const ParkingPlace& place) {
  route.ParkAt(place);
  if (place.isInLane) _lights->Warn();
}

void CarEnemy::StandAt(const ParkingPlace& place) {
  route.StayOn(place.place.x);
  ParkAt(place);
  body->Teleport(route.GetPose());
}

void CarEnemy::JoinFrom(const SlipRoad& slipRoad, float distance, int waiting) {
  route.JoinFrom(slipRoad, distance, waiting);
  body->Teleport(route.GetPose());
}

// --- hits

void CarEnemy::OnCollisionEnter(const engine::Collision& collision) {
  if (driver.horns && collision.object.layer == Layer::Vehicle) driver.horns->Silence(*this);
  if (_isKilled || collision.object.layer == Layer::FlyingRider) return;
  // Only hits from the side can wreck a car with a ramp, because bikes ride over it from behind.
  const Vector3 impulse = collision.impulse;
  const Vector3 countedImpulse =
      IsRampCar() ? transform.Right() * glm::dot(impulse, transform.Right()) : impulse;
  if (engine::Length(countedImpulse) <= _wreck->knockOutImpulse) return;
  Vector3 at = engine::Zero;
  for (const auto& point : collision.contacts) at += point.position;
  KillTrafficCar(impulse, collision.contacts.empty()
                              ? body->WorldCenterOfMass()
                              : at / static_cast<float>(collision.contacts.size()));
}

/// Turns the car into a wreck. Physics does not push a car that follows the road like a train on
/// rails, so this function does it.
void CarEnemy::KillTrafficCar(Vector3 impulse, Vector3 at) {
  if (IsOnRails()) {
    const Quaternion rotation = body->Rotation();
    const Vector3 torque = glm::cross(at - body->WorldCenterOfMass(), impulse);
    body->velocity += impulse / body->mass;
    body->SetPosition(body->Position() + impulse / body->mass * Time::PhysicsStep);
    body->angularVelocity = rotation * ((glm::conjugate(rotation) * torque) / body->Inertia());
  }
  _isKilled = true;
  ShowDent(impulse, at);
  const float side = engine::random::Value() < 0.5f ? -1.f : 1.f;
  body->mass = mass * _wreck->remainingMass;  // light, so that the next bike can push it aside
  const Range& angle = _wreck->steerAngle;
  SteerAway(side * engine::random::Range(angle.Min, angle.Max), _wreck->brake);
  _lights->SetBraking(true);
  CarKilled();
}

void CarEnemy::ShowDent(Vector3 impulse, Vector3 at) {
  constexpr float LeastDepth = 0.2f, LargestDepth = 0.35f;  // m
  constexpr float DepthPerImpulse = 1 / 30'000.f;           // depth of a dent, m for each N·s
  const float strength = engine::Length(impulse);
  if (strength <= 0) return;
  const float depth = engine::Clamp(strength * DepthPerImpulse, LeastDepth, LargestDepth);
  const engine::Pose pose = body->GetPose();
  const Vector3 direction = glm::conjugate(pose.rotation) * (impulse / strength);
  const Vector3 place = pose.PointToLocal(at);
  // The metal also folds up and toward the middle. So the dent is visible from behind, too.
  const Vector3 fold{-0.15f * engine::Sign(place.x), 0.2f, 0};
  look->Dent(place, (direction + fold) * depth);
}

// --- each frame

bool CarEnemy::React() {
  constexpr float RemovalDepth = 120;  // a car that has fallen this far below y 0 is removed, m
  constexpr float BridgeEnd = 130;     // x on the bridge where cars from a slip road disappear, m
  // Lets bikes pass through a wrecked car. Does this a little after the hit, because the car must
  // still be solid in that moment.
  if (_isKilled) {
    object.layer = Layer::KnockedOutCars;
    body->velocity.y = std::min(body->velocity.y, _wreck->mostUp);
    constexpr float RollingSpeed = 4;  // m/s; the lights go out when the wreck is slower
    if (engine::Length(body->velocity) < RollingSpeed) _lights->Darken();
    ShowBesidePlayer();
  }
  wheels.Show(*_road, IsOnRails());
  const Vector3 place = transform.Position();
  if (place.y < -RemovalDepth) _isGone = true;
  if (route.IsOnSlipRoad() && place.x > BridgeEnd) Leave();
  ShowInHaze();
  _lights->Update(Time::Delta(), std::abs(driver.player->position.z - place.z));
  return driver.React();
}

void CarEnemy::ShowBesidePlayer() {
  constexpr float SlideTime = 0.25f;     // s before the bike reaches the wreck
  constexpr float HalfBikeLength = 1;    // m
  constexpr float HalfBikeWidth = 1.2f;  // m; with the arms and legs of a rider who leans or fights
  const BikeOnRoad& player = *driver.player;
  const engine::Bounds space = look->WorldBounds();
  const float way = space.min.z - player.position.z - HalfBikeLength;
  const float timeLeft = way / std::max(player.speed - body->velocity.z, 1.f);
  const bool isPassed = player.position.z - HalfBikeLength > space.max.z;
  const bool isBelow = player.position.y > space.max.y;
  if (!player.isRiding || timeLeft > SlideTime || isPassed || isBelow) return;
  // Places beside the player, measured from the wreck's own place, m.
  const float right = player.position.x + HalfBikeWidth - space.min.x;
  const float left = player.position.x - HalfBikeWidth - space.max.x;
  const bool goesRight = look->aside == 0 ? right < -left : look->aside > 0;
  const float wanted = goesRight ? std::max(right, look->aside) : std::min(left, look->aside);
  look->aside =
      engine::Lerp(look->aside, wanted, Time::Delta() / std::max(timeLeft, Time::Delta()));
}

void CarEnemy::ShowInHaze() {
  constexpr float FadeTime = 0.25f;  // s in which a new car appears out of the haze
  const float wanted = _isLeaving ? 0 : 1;
  if (_clearness == wanted) {
    _isGone |= _isLeaving;
    return;
  }
  _clearness = engine::MoveTowards(_clearness, wanted, Time::Delta() / FadeTime);
  look->SetClearness(_clearness);
}

// --- overtakes

bool CarEnemy::ScoredBy(engine::Handle overtakeRegister) const {
  return std::find(_scoredBy.begin(), _scoredBy.end(), overtakeRegister) != _scoredBy.end();
}

void CarEnemy::MarkAsOvertaken(engine::Handle overtakeRegister) {
  _scoredBy.push_back(overtakeRegister);
}

}  // namespace game
