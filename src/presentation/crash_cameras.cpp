/*
 * Works out position, rotation and field of view of two cameras, step by step with the physics.
 * One follows a target and backs away as it rises. The other rides with the player's bike, which
 * it finds through the factory. It turns speed, acceleration, lean and a near car into an offset,
 * and eases toward it, so _lean, _offset and _shake carry over from step to step.
 */
#include "presentation/crash_cameras.h"

#include "bike/car_steer.h"
#include "core/factory/game_factory.h"
#include "engine/render/camera.h"

namespace presentation {

using engine::Clamp;
using engine::Clamp01;
using engine::Lerp;
using engine::Vector3;

void MotoDeathCamera::FixedCalculate() {
  if (!_target) return;
  const Vector3 hip = _target->transform.Position();
  const auto camera = Get<engine::Camera>();
  const float road = camera ? camera->groundHeight : 0;
  const float height = std::max(0.f, hip.y - road);
  const float back = 1 + backForHeight * height;
  // The camera rises with the target, but stays at most mostHeight above the road.
  Position = {hip.x + offset.x * back, road + std::min(height + offset.y, mostHeight),
              hip.z + offset.z * back};
  const Vector3 seen{hip.x, road + height * lookShare, hip.z + lookAhead};
  // The tilt grows with the height and is complete at 1 m.
  Rotation = engine::LookRotation(seen - Position) *
             engine::AngleAxis(tilt * Clamp01(height), engine::Forward);
  FieldOfView = fieldOfView;
}

void FirstPersonCamera::TrySetCameraTypeToCarControl() {
  if (FindPlayer()) _player->SetCameraType(true);
}

bool FirstPersonCamera::FindPlayer() {
  if (_player) return true;
  if (!_factory->Player) return false;
  _player = _factory->Player->Get<bike::CarControl>();
  _steer = _factory->Player->Get<bike::CarSteer>();
  return bool(_player);
}

float FirstPersonCamera::Lean() const {
  constexpr float MostLean = 30, FullAt = 5;  // degrees, m/s to the side
  // A sideways velocity of 2.5 gives -15 degrees. From 5 on, it stays at -30.
  return MostLean * Clamp(-_player->body->velocity.x / FullAt, -1, 1);
}

float FirstPersonCamera::CarOnTheRight() const {
  return _player->body->Position().x > 0 && _steer
             ? 1 - Clamp01(_steer->dist2nearest_r / leanBeforeEnemyFrom)
             : 0;
}

// Gives the whole maxSpeedOffsetY at rest, 0 at speed 50, and its negative from 100 on.
float FirstPersonCamera::HeightAtSpeed(float speed) const {
  return maxSpeedOffsetY * Clamp((50 - speed) / 50, -1, 1);
}

void FirstPersonCamera::FixedCalculate() {
  constexpr float Step = engine::Time::PhysicsStep;
  if (!FindPlayer()) return;
  const Vector3 bike = _player->body->Position() + _player->body->velocity * Step;
  const float speed = engine::Length(_player->body->velocity);
  const float acceleration = _player->acceleration;
  _lean = Lerp(_lean, Lean(), 8 * Step);
  const float car = CarOnTheRight();

  const Vector3 offset{
      Clamp(-_lean * leanOffsetX - car * offsetXBeforeEnemy, -maxTurnOffsetX, maxTurnOffsetX),
      startOffsetY + HeightAtSpeed(speed) - acceleration * accelerationOffsetY -
          std::abs(_lean) * leanOffsetY - car * offsetYBeforeEnemy,
      startOffsetZ + acceleration * accelerationOffsetZ + std::abs(_lean) * leanOffsetZ};
  // A zero offset means that none has been set yet. The first one is taken at once, or the camera
  // would glide out from the middle of the bike.
  _offset = _offset == engine::Zero ? offset : Lerp(_offset, offset, 10 * Step);
  // Speed makes the shake smaller, but lets it change faster. At rest the share is 0, so the shake
  // stays as it is.
  _shake = Lerp(_shake,
                engine::random::InsideUnitSphere() * (Clamp01(1 - speed / 100) * maxShakeIntensity),
                Clamp01(speed / 100 * maxShakeFrequency));

  Position = bike + _offset + _shake;
  const float pitch = startPitch + Clamp(-acceleration, 0, 1);
  Rotation = engine::FromEuler(pitch, -_lean * leanRotationY,
                               _lean * leanRotationZ - car * angleBeforeEnemy);
  FieldOfView = startFieldOfView + accelerationFieldOfView * acceleration;
}

}  // namespace presentation
