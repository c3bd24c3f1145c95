/*
 * Shows what a physics wheel does through suspension, spin, particle effects and a skid sound.
 * OnUpdate first stores the kind of ground and the sideways slip, which the later steps read.
 * Without a screen, the visible part is skipped, but the sound still runs. Movements start from
 * the resting poses saved in OnStart, so errors do not add up.
 */
#include "presentation/wheel_visual.h"

#include "bike/car_steer.h"
#include "engine/physics/physics.h"
#include "presentation/screen.h"

namespace presentation {

using engine::Clamp;
using engine::Clamp01;
using engine::Lerp;
using engine::Time;

void WheelVisual::OnStart() {
  _isSeen = HasScreen(world);
  if (mesh) _meshRest = {mesh->transform.LocalPosition(), mesh->transform.LocalRotation()};
  if (hub) _hubRest = {hub->transform.LocalPosition(), hub->transform.LocalRotation()};
}

void WheelVisual::OnUpdate() {
  const float x = transform.Position().x;
  const bool isGrounded = wheel->IsGrounded();
  engine::WheelHit hit;
  _isOnGravel = x < look.pavedRoad.x || x > look.pavedRoad.y;
  _skidSideValue = wheel->GetGroundHit(hit) ? std::abs(hit.sidewaysSlip) : 0;
  if (_isSeen) Look();
  Effects(isGrounded);
}

void WheelVisual::Look() {
  if (!mesh) return;
  MoveSuspension();
  Spin();
}

void WheelVisual::MoveSuspension() {
  constexpr float Rate = 25;  // share a second
  const float z = transform.Position().z * 0.5f;
  // Depends on the place along the road, not on time, so a standing wheel does not shake.
  const float bump = wheel->IsGrounded() ? std::sin(z) * std::sin(0.33f * z) * look.bumps : 0;
  const float target = (wheel->Compression() - 0.5f) * wheel->suspensionDistance + bump;
  _spring = Lerp(_spring, Clamp(target, -0.08f, 0.08f), Rate * Time::Delta());
  if (!hub) return;
  if (isRear) {
    // The rear wheel swings on an arm. With an arm of 0.4 m, a spring of 0.08 m gives asin(0.2),
    // about 11.5 degrees. The lower limit of 0.2 m prevents a division by zero.
    const float arm = std::max(0.2f, engine::Length(_meshRest.position));
    const float angle = std::asin(Clamp(_spring / arm, -1, 1)) * engine::RadiansToDegrees;
    hub->transform.SetLocalRotation(_hubRest.rotation * engine::AngleAxis(angle, engine::Right));
  } else {
    const float angle = Clamp(steer->steer_angle, -look.mostSteering, look.mostSteering);
    hub->transform.SetLocalRotation(_hubRest.rotation * engine::AngleAxis(angle, engine::Up));
    mesh->transform.SetLocalPosition(_meshRest.position + engine::Up * _spring);
  }
}

void WheelVisual::Spin() {
  float way = control->speed * Time::Delta();
  if (isRear && control->accelerate) way = std::max(way, 0.2f);  // also when it is stuck
  // A way of 0.2 m on a radius of 0.3 m is 0.67 rad, about 38 degrees.
  const float turn = way / wheel->radius * engine::RadiansToDegrees;
  _turn = engine::Repeat(_turn + std::min(turn, look.mostTurn), 360);
  mesh->transform.SetLocalRotation(_meshRest.rotation * engine::AngleAxis(_turn, engine::Right));
}

void WheelVisual::Switch(const engine::Ref<engine::ParticleSystem>& effect, bool isOn) {
  // Acts only on a change, or Play would be called again in each frame.
  if (!effect || isOn == effect->emits) return;
  effect->emits = isOn;
  if (isOn) effect->Play(false);
}

void WheelVisual::Effects(bool isGrounded) {
  const float speed = control->speed;
  const bool isBurningOut =
      isRear && isGrounded && control->accelerate && speed < look.burnoutBelow;
  const bool isSliding =
      isBurningOut || (isGrounded && !_isOnGravel && speed > 1 && _skidSideValue > look.slides);
  SkidSound(isSliding, isBurningOut);
  // Must come before the next line, which sets _inAir back to 0 on the ground.
  const bool hasLanded = isGrounded && _inAir > look.puffAfter;
  _inAir = isGrounded ? 0 : _inAir + Time::Delta();
  if (!_isSeen) return;
  const bool isDrifting =
      std::abs(control->speed_local.x) > 10 && speed > 20 && isGrounded && !_isOnGravel;
  Switch(smoke, isBurningOut || isDrifting);
  Switch(dust, _isOnGravel && isGrounded && speed > 10);
  Switch(spray, !_isOnGravel && isGrounded && speed > 15);
  if (spray) spray->look.rate = 3 * speed;
  if (hasLanded && landing) landing->Play(false);
}

/// Fades out, and begins anew with the next slide.
void WheelVisual::SkidSound(bool isSliding, bool isBurningOut) {
  if (!skid) return;
  if (isSliding && !_isSliding) {
    // Worked out only as a slide begins. At speed 4 and slip 0.5 this is min(0.6, 0.62) = 0.6, so
    // without a burnout the pitch is 0.62 / 0.285, about 2.2.
    const float howFast = std::min(control->speed * 0.15f, std::pow(_skidSideValue, 0.7f));
    skid->pitch = isBurningOut ? 1 : Lerp(0.5f, 0.7f, howFast) / 0.285f;  // a narrow tyre is shrill
    skid->volume = (isBurningOut ? 0.3f : 0.5f) * control->health;
    skid->Play();
  } else if (!isSliding && skid->IsPlaying()) {
    // Loses a tenth per physics step at any frame rate. From 0.5 it takes 38 steps to fall below
    // 0.01.
    skid->volume *= std::pow(0.9f, Time::Delta() / Time::PhysicsStep);
    if (skid->volume < 0.01f) skid->Stop();
  }
  _isSliding = isSliding;
}

}  // namespace presentation
