#include "camera/crash_cameras.h"

#include "bike/car_steer.h"
#include "content/game_factory.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "road/layers.h"

namespace game {

using engine::Clamp;
using engine::Clamp01;
using engine::Lerp;
using engine::Vector3;

namespace {
constexpr auto Cars = engine::LayerBit(Layer::Traffic) | engine::LayerBit(Layer::KnockedOutCars);
}

void MotoDeathCamera::Follow(engine::Ref<engine::SceneObject> target) {
  _target = target;
  _risen = _rest = 0;
  _side = 1;
  if (!target) return;
  const Vector3 hip = _lastHip = target->transform.Position();
  // He flies past the cars, and it goes with him.
  constexpr float Way = 14, Width = 1.6f;  // m
  const auto isLaneFree = [&](float side) {
    const Vector3 middle = PlaceFor(hip, side) + engine::Forward * (Way / 2);
    return _physics->OverlapBox(middle, {Width, 1, Way}, engine::NoRotation, Cars).empty();
  };
  if (PlaceFor(hip, 1).x >= farthestRight || (!isLaneFree(1) && isLaneFree(-1))) _side = -1;
}

float MotoDeathCamera::Road() const {
  const auto camera = Get<engine::Camera>();
  return camera ? camera->groundHeight : 0;
}

Vector3 MotoDeathCamera::PlaceFor(Vector3 hip, float side) const {
  const float height = std::max(0.f, hip.y - Road());
  const float back = 1 + backForHeight * height;
  return {std::min(hip.x + side * offset.x * back, farthestRight),
          Road() + std::min(height + offset.y, mostHeight), hip.z + offset.z * back};
}

bool MotoDeathCamera::IsFree(Vector3 hip, Vector3 place) const {
  constexpr float Clearance = 0.9f;  // m
  constexpr float AtHim = 1.3f;      // m; the car that he hit is part of the picture
  const Vector3 way = hip - place;
  return _physics->OverlapSphere(place, Clearance, Cars).empty() &&
         !_physics->Raycast(place, way, engine::Length(way) - AtHim, Cars);
}

void MotoDeathCamera::FixedCalculate() {
  if (!_target) return;
  const Vector3 hip = _target->transform.Position();
  const float height = std::max(0.f, hip.y - Road());
  Position = PlaceFor(hip, _side);
  _risen = engine::MoveTowards(_risen, IsFree(hip, Position) ? 0 : overCars,
                               riseSpeed * engine::Time::PhysicsStep);
  Position.y += _risen;
  constexpr float Slow = 4, Settles = 0.9f;  // m/s; a second
  const float speed = engine::Distance(hip, _lastHip) / engine::Time::PhysicsStep;
  _lastHip = hip;
  _rest = engine::MoveTowards(_rest, speed < Slow ? 1.f : 0.f, Settles * engine::Time::PhysicsStep);
  const Vector3 seen{hip.x, Road() + height * lookShare, hip.z + lookAhead};
  Rotation = engine::LookRotation(seen - Position) *
             engine::AngleAxis(_side * tilt * Clamp01(height), engine::Forward) *
             engine::AngleAxis(engine::SmoothStep(0, restPitch, _rest), engine::Right);
  FieldOfView = fieldOfView;
}

void FirstPersonCamera::TrySetCameraTypeToCarControl() {
  if (FindPlayer()) _player->SetCameraType(true);
}

bool FirstPersonCamera::FindPlayer() {
  if (_player) return true;
  if (!_factory->Player) return false;
  _player = _factory->Player->Get<CarControl>();
  _steer = _factory->Player->Get<CarSteer>();
  _head = _factory->Player->Find("RotationPoint/Model/HeadPosition");
  return bool(_player);
}

/// A physics step comes before the bike is animated; then nothing leans.
void FirstPersonCamera::OnLateUpdate() {
  if (!_head) return;
  const Vector3 up = _head->transform.Rotation() * engine::Up;
  _lean = -std::atan2(up.x, up.y) * engine::RadiansToDegrees;
  _eyes = _head->transform.Position() - _player->transform.Position();
}

float FirstPersonCamera::CarOnTheRight() const {
  return _player->body->Position().x > 0 && _steer
             ? 1 - Clamp01(_steer->dist2nearest_r / leanBeforeEnemyFrom)
             : 0;
}

float FirstPersonCamera::HeightAtSpeed(float speed) const {
  return maxSpeedOffsetY * Clamp((50 - speed) / 50, -1, 1);
}

void FirstPersonCamera::FixedCalculate() {
  constexpr float Step = engine::Time::PhysicsStep;
  if (!FindPlayer()) return;
  const Vector3 bike = _player->body->Position() + _player->body->velocity * Step;
  const float speed = engine::Length(_player->body->velocity);
  const float acceleration = _player->acceleration;
  const float car = CarOnTheRight();

  const Vector3 duck{
      -car * offsetXBeforeEnemy,
      HeightAtSpeed(speed) - acceleration * accelerationOffsetY - car * offsetYBeforeEnemy,
      acceleration * accelerationOffsetZ};
  _duck = _duck == engine::Zero ? duck : Lerp(_duck, duck, 10 * Step);
  _shake = Lerp(_shake,
                engine::random::InsideUnitSphere() * (Clamp01(1 - speed / 100) * maxShakeIntensity),
                Clamp01(speed / 100 * maxShakeFrequency));

  Position = bike + _eyes + _duck + _shake;
  const float pitch = startPitch + Clamp(-acceleration, 0, 1);
  Rotation = engine::FromEuler(pitch, -_lean * leanRotationY,
                               _lean * leanRotationZ - car * angleBeforeEnemy);
  FieldOfView = startFieldOfView + accelerationFieldOfView * acceleration;
}

}  // namespace game
