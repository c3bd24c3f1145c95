#include "effects/wheel_visual.h"

#include "bike/moto_wheelie.h"
#include "bike/nitro.h"
#include "bike/upgrades.h"
#include "effects/car_sound.h"
#include "effects/screen.h"
#include "engine/physics/physics.h"
#include "road/level_road_service.h"

namespace game {

using engine::Lerp;
using engine::Time;

void WheelVisual::OnStart() {
  // A rival's tyres have full volume up to this distance, in metres. Its engine has the same limit.
  constexpr float RivalReach = 6;
  _isSeen = HasScreen(world);
  if (skid && !control->IsPlayer()) skid->reach = RivalReach;
}

void WheelVisual::OnUpdate() {
  const bool isGrounded = wheel->IsGrounded();
  engine::WheelHit hit;
  // In the physics, the wheels are at the sides of the bike. The tyres that players see are in its
  // middle.
  const engine::Vector3 middle{0, 0, transform.LocalPosition().z};
  _isOnGravel = !_road->IsPaved(control->transform.PointToWorld(middle));
  _skidSideValue = wheel->GetGroundHit(hit) ? look.slipCounts * std::abs(hit.sidewaysSlip) : 0;
  Effects(isGrounded);
}

void WheelVisual::Switch(const engine::Ref<engine::ParticleSystem>& effect, bool isOn) {
  if (!effect || isOn == effect->emits) return;
  effect->emits = isOn;
  if (isOn) effect->Play(false);
}

void WheelVisual::Effects(bool isGrounded) {
  const float speed = control->speed;
  const float slides = look.slides * control->upgrades->tyres_skid_snd_mul;
  const bool isBurningOut =
      isRear && isGrounded && control->accelerate && speed < look.burnoutBelow;
  const bool isSliding =
      isBurningOut || (isGrounded && !_isOnGravel && speed > 1 && _skidSideValue > slides);
  SkidSound(isSliding, isBurningOut);
  const bool hasLanded = isGrounded && _inAir > look.puffAfter;
  if (hasLanded && isRear) sound->Land(_inAir);
  // While the rider is off the bike, it does not fly. Its return is no landing.
  _inAir = isGrounded || control->IsDead() ? 0 : _inAir + Time::Delta();
  if (!_isSeen) return;
  const bool isDrifting = std::abs(control->speed_local.x) > control->settings.driftsFrom &&
                          speed > 20 && isGrounded && !_isOnGravel;
  const bool isRaised = wheelie && isGrounded && wheelie->IsRaised() && !control->nitro->IsActive();
  const bool isSmoking = isBurningOut || isDrifting || isRaised || (grinds && isGrounded);
  Switch(smoke, isSmoking);
  if (mark) Blacken(isSmoking ? 1 : isSliding ? engine::Clamp01(1.25f * _skidSideValue) : 0);
  Switch(dust, _isOnGravel && isGrounded && speed > 10);
  const float wetness = world.Services()->Get<engine::Graphics>().air.Wetness;
  Switch(spray, wetness > 0.1f && !_isOnGravel && isGrounded && speed > 15);
  if (spray) spray->look.rate = 1.2f * speed * wetness;
  if (hasLanded && landing) landing->Play(false);
}

void WheelVisual::Blacken(float strength) {
  // The skid mark is this many metres above the road. Otherwise the road would hide it.
  constexpr float AboveRoad = 0.02f;
  const engine::Vector3 middle{0, AboveRoad, transform.LocalPosition().z};
  mark->Rub(control->transform.PointToWorld(middle), strength);
}

/// Starts the squeal of a sliding tyre, and fades it afterwards. If the tyre slides again before
/// the squeal has faded, the squeal goes on.
void WheelVisual::SkidSound(bool isSliding, bool isBurningOut) {
  if (!skid) return;
  if (isSliding && !_isSliding) {
    const float howFast = std::min(control->speed * 0.15f, std::pow(_skidSideValue, 0.7f));
    // A tyre that slides to the side squeals higher than one that only spins.
    skid->pitch = isBurningOut ? 1 : Lerp(0.5f, 0.7f, howFast) / 0.285f;
    skid->volume =
        (isBurningOut ? 0.3f : 0.5f) * control->upgrades->tyres_skid_snd_mul * control->health;
    if (!skid->IsPlaying()) skid->Play();
  } else if (!isSliding && skid->IsPlaying()) {
    skid->volume *= std::pow(0.9f, Time::Delta() / Time::PhysicsStep);
    if (skid->volume < 0.01f) skid->Stop();
  }
  _isSliding = isSliding;
}

}  // namespace game
