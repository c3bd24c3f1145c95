/*
 * Places the camera at the rider's eyes. OnLateUpdate reads the animated head and keeps its lean
 * and its offset from the bike; FixedCalculate adds these to the physics position, with smoothed
 * ducking and shaking. Both do nothing until FindPlayer has found the player's parts.
 */
#include "camera/first_person_camera.h"

#include "bike/car_steer.h"
#include "engine/physics/rigid_body.h"
#include "engine/render/camera.h"
#include "race/race.h"

namespace game {

using engine::Clamp;
using engine::Clamp01;
using engine::Lerp;
using engine::Vector3;

void FirstPersonCamera::TrySetCameraTypeToCarControl() {
  if (FindPlayer()) _player->SetCameraType(true);
  const auto camera = Get<engine::Camera>();
  // A positive _usualNearest means the swap is done; a second one would save seesFrom as the usual
  // value, and OnExit would restore that.
  if (!camera || _usualNearest > 0) return;
  _usualNearest = std::exchange(camera->nearest, seesFrom);
}

void FirstPersonCamera::OnExit() {
  if (_usualNearest > 0) Get<engine::Camera>()->nearest = std::exchange(_usualNearest, 0.f);
}

bool FirstPersonCamera::FindPlayer() {
  if (_player) return true;
  if (!_race->player) return false;
  _player = _race->player->Get<CarControl>();
  _steer = _race->player->Get<CarSteer>();
  _head = _race->player->Find("RotationPoint/Model/HeadPosition");
  return bool(_player);
}

/// Reads the rider's lean here and not in FixedCalculate, because the bike is animated after the
/// physics.
void FirstPersonCamera::OnLateUpdate() {
  if (!_head) return;
  const Vector3 up = _head->transform.Rotation() * engine::Up;
  const float lean = -std::atan2(up.x, up.y) * engine::RadiansToDegrees;
  // Subtracts the dead zone instead of cutting it off, so the lean grows from 0 without a jump:
  // with steadyUntil at 5, -12 becomes -7.
  _lean = std::copysign(std::max(std::abs(lean) - steadyUntil, 0.f), lean);
  _eyes = _head->transform.Position() - _player->transform.Position();
}

float FirstPersonCamera::CarOnTheRight() const {
  return _player->body->Position().x > 0 && _steer
             ? 1 - Clamp01(_steer->dist2nearest_r / leanBesideCarFrom)
             : 0;
}

float FirstPersonCamera::HeightAtSpeed(float speed) const {
  return maxSpeedOffsetY * Clamp((50 - speed) / 50, -1, 1);
}

void FirstPersonCamera::FixedCalculate() {
  if (!FindPlayer()) return;
  const Vector3 bike = _player->body->Position() + _player->body->velocity * CameraStep;
  const float speed = engine::Length(_player->body->velocity);
  const float acceleration = _player->acceleration;
  const float car = CarOnTheRight();

  const Vector3 duck{
      -car * offsetXBesideCar,
      HeightAtSpeed(speed) - acceleration * accelerationOffsetY - car * offsetYBesideCar,
      acceleration * accelerationOffsetZ};
  // Zero stands for no value yet, so the first step takes the target at once.
  _duck = _duck == engine::Zero ? duck : Lerp(_duck, duck, 10 * CameraStep);
  // At rest the share is 0, so _shake stays as it is; from 100 m/s on, the target is zero and the
  // shaking fades.
  _shake = Lerp(_shake,
                engine::looks::InsideUnitSphere() * (Clamp01(1 - speed / 100) * maxShakeIntensity),
                Clamp01(speed / 100 * maxShakeFrequency));

  Position = bike + _eyes + _duck + _shake;
  const float pitch = startPitch + Clamp(-acceleration, 0, 1);
  Rotation = engine::FromEuler(pitch, -_lean * leanRotationY,
                               _lean * leanRotationZ - car * angleBesideCar);
  FieldOfView = startFieldOfView + accelerationFieldOfView * acceleration;
}

}  // namespace game
