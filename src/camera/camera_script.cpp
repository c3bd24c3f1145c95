#include "camera/camera_script.h"

#include "bike/car_control.h"
#include "bike/car_steer.h"
#include "bike/nitro.h"
#include "camera/camera_intersect.h"
#include "camera/camera_shaker.h"
#include "camera/free_part.h"
#include "race/race.h"

namespace game {

using engine::Clamp;
using engine::Clamp01;
using engine::Lerp;
using engine::Vector3;

void CameraScript::Constructor(GameService& game, Race& race,
                               legacy::FirebaseParameters& parameters) {
  _game = &game;
  _race = &race;
  _parameters = &parameters;
}

void CameraScript::Begin(engine::Ref<engine::SceneObject> bike) {
  _bike = bike->Get<CarControl>();
  _isPlaced = false;
  if (shaker) shaker->Watch(_bike);
}

void CameraScript::OnExit() {
  if (vignetteEffect) vignetteEffect->settings = {};
  _blurStrength = 0;
}

void CameraScript::Follow(engine::Ref<engine::SceneObject> target) {
  if (target && target->Get<CarControl>() && (!_bike || &_bike->object != target.Get()))
    Begin(target);
}

void CameraScript::TrySetCameraTypeToCarControl() {
  if (_bike) _bike->SetCameraType(false);
}

void CameraScript::FixedCalculate() {
  const bool hasRig = CameraType() != static_cast<int>(RaceRig::Chase);
  if (!_bike || (_bike->IsDead() && !hasRig)) return;  // MotoDeathCamera shows the fall
  if (CameraType() == static_cast<int>(RaceRig::Fixed)) return AccelerationFOV();
  // Calculates with the place where the bike will be when this step is on the screen.
  Speed = _bike->body->velocity;
  const Vector3 bike = _bike->body->Position() + Speed * CameraStep;
  FollowBike(bike);
  AccelerationFOV();
  SpeedEffects();
  if (hasRig) ShowRig();
  _isPlaced = true;
}

void CameraScript::SetCinematicCameraId(int id) {
  _cinematicCameraType = std::clamp(id, 0, RaceRigs);
  _isPlaced = false;  // shows the new view at once, without a slow change from the old one
  if (_bike) rigs.Begin(static_cast<RaceRig>(CameraType()), Watched(), engine::Time::Now());
}

WatchedBike CameraScript::Watched() const {
  return {.place = _bike->body->Position() + _bike->body->velocity * CameraStep,
          .speed = _bike->speed_smooth,
          .brake = Clamp01(_bike->brake),
          .steersTo = _bike->steer->TriggerPosition,
          .carOnTheRight = _bike->steer->dist2nearest_r};
}

void CameraScript::ShowRig() {
  if (!_bike->IsDead())
    rigs.Follow(Watched(), engine::Time::Now());
  else
    rigs.FollowTheFallen(_bike->body->Position(),
                         cameraIntersect && cameraIntersect->Check(_bike->body->Position()));
  Position = rigs.position;
  Rotation = rigs.rotation;
  if (rigs.fieldOfView > 0) FieldOfView = rigs.fieldOfView;
}

void CameraScript::FollowBike(const Vector3& bike) {
  const ChaseSettings& s = settings;
  const Vector3 velocity = _bike->body->velocity;
  const bool isBurning = (_bike->nitro && _bike->nitro->IsActive()) || _bike->IsInSpeedZone();
  const auto ease = [&](float& value, float target, float rate) {
    value = _isPlaced ? Lerp(value, target, rate * CameraStep) : target;
  };

  ease(_nitro, Clamp01(_bike->nitro_boost - 1), 5);
  ease(Lens, FarZoom(), 2);
  if (!_isPlaced) _height = bike.y;
  _height += velocity.y * CameraStep;  // raises the camera on slopes without delay
  ease(_height, bike.y, s.heightRate);
  ease(_aside, -velocity.x * s.followsAfter, s.sideRate);
  const float towed = _bike->trailerAttached ? 1 : 0;
  ease(_place.behind, (isBurning ? s.behindWithNitro : s.behind) + towed * s.trailerBack,
       s.distanceRate);
  ease(_place.above, s.above + towed * s.trailerUp, s.distanceRate);
  ease(_tilt, -s.tilt * Clamp(-velocity.x / s.tiltFullAt, -1, 1), s.tiltRate);
  RefreshCollisionOffset(bike);
  const Place room = RoomForRival(), fight = RoomForFight();
  ease(_rivalRoom.above, room.above, 2.5f);
  ease(_rivalRoom.behind, std::max(room.behind, fight.behind), 2.5f);
  ease(_rivalRoom.aside, fight.aside, 5);

  const float height = _height + _place.above + _rivalRoom.above - _collisionYOffset;
  Position = {bike.x + Clamp(_aside + _rivalRoom.aside, -s.mostAside, s.mostAside),
              std::max(height, bike.y + s.leastAbove),
              bike.z - Lens * (_place.behind + _rivalRoom.behind)};
  if (cameraIntersect)
    Position.y = std::min(Position.y, cameraIntersect->MostHeight(bike, Position));
  if (shaker) Position += Vector3(shaker->Shake(), 0);
  const Vector3 lookTarget{Position.x, _height + s.lookHeight, bike.z + Lens * s.lookAhead};
  Rotation =
      engine::LookRotation(lookTarget - Position) * engine::AngleAxis(_tilt, engine::Forward);
}

float CameraScript::FarZoom() const {
  if (CameraType() != static_cast<int>(RaceRig::Chase)) return 1;  // no other view zooms
  const float extraSpeed = _bike->speed_smooth - settings.fullSpeed;
  return Lerp(1, settings.farZoom, Clamp01(extraSpeed / (settings.farSpeed - settings.fullSpeed)));
}

void CameraScript::RefreshCollisionOffset(const Vector3& bike) {
  if (!cameraIntersect) return;
  const float change = CameraStep * _bike->speed * settings.stoopSpeed;
  if (cameraIntersect->Check(bike))
    _collisionYOffset += change;
  else if (_collisionYOffset > 0 && !cameraIntersect->IsObstacleAbove(bike))
    _collisionYOffset -= 1.5f * change;
  _collisionYOffset = std::max(0.f, _collisionYOffset);
}

float CameraScript::Dist2NearestOpponentCar(
    const std::vector<engine::Ref<engine::SceneObject>>& others) const {
  float behind = 0;
  for (const auto& other : others)
    if (other) behind = std::max(behind, _bike->body->Position().z - other->transform.Position().z);
  return behind;
}

/// Returns how far the camera moves to show rivals close behind. The camera makes room for the
/// rival who is farthest back.
CameraScript::Place CameraScript::RoomForRival() const {
  const float behind = Dist2NearestOpponentCar(_race->rivals);
  if (behind <= 0 || behind >= settings.rivalFrom) return {};
  // The camera moves back and up while the rival falls behind. It returns before the rival is
  // `rivalFrom` metres behind.
  const float share = Clamp01(behind / 3) * Clamp01((settings.rivalFrom - behind) / 6);
  return {.behind = settings.rivalBack * share, .above = settings.rivalUp * share};
}

/// Returns how far the camera moves toward a rival who rides beside the player. With a rival on
/// each side, it stays in the middle.
CameraScript::Place CameraScript::RoomForFight() const {
  constexpr float FadeDistance = 1.5f;  // rivals' effect on the camera fades over this distance, m
  Place room;
  for (const auto& rival : _race->rivals) {
    if (!rival) continue;
    const Vector3 toRival = rival->transform.Position() - _bike->body->Position();
    const float share = Clamp01((settings.besideWithin - std::abs(toRival.x)) / FadeDistance) *
                        Clamp01((settings.besideWithin - std::abs(toRival.z)) / FadeDistance);
    room.behind = std::max(room.behind, settings.besideBack * share);
    room.aside += settings.besideAside * share * Clamp(toRival.x, -1, 1);
  }
  room.aside = Clamp(room.aside, -settings.besideAside, settings.besideAside);
  return room;
}

void CameraScript::AccelerationFOV() {
  const ChaseSettings& s = settings;
  const float speed = Clamp01(_bike->speed_smooth / s.fullSpeed);
  _acceleration =
      engine::MoveTowards(_acceleration, Clamp(_bike->acceleration, 0, 20), 30 * CameraStep);
  _brake = Lerp(_brake, _bike->brake, CameraStep);
  const float angle = Lerp(s.fovMin, s.fovMax, speed) + s.fovByNitro * (_bike->nitro_boost - 1) +
                      s.fovByAcceleration * _acceleration - s.fovByBrake * Clamp01(_brake) * speed;
  const float opening = std::tan(angle / 2 * engine::DegreesToRadians) / Lens;
  const float target = FitToWidth(2 * std::atan(opening) * engine::RadiansToDegrees, world);
  FieldOfView = _isPlaced
                    ? engine::MoveTowards(FieldOfView, Lerp(FieldOfView, target, 4 * CameraStep),
                                          s.fovSpeed * CameraStep)
                    : target;
}

/// Darkens the edges of the screen at high speed. While nitro burns, also adds chromatic aberration
/// there.
void CameraScript::SpeedEffects() {
  if (!vignetteEffect || _bike->IsRollingOut()) return;
  const float atSpeed =
      _bike->accelerate ? std::pow(std::min(0.75f, _bike->speed * 0.0075f - 0.0095f), 2.f) : 0;
  const float strength = std::max(atSpeed, _bike->nitro_boost - 1);
  _blurStrength = Lerp(_blurStrength, strength, CameraStep * 5);
  engine::Vignette& edges = vignetteEffect->settings;
  // Changes slowly, because the edges are darker in the duel.
  constexpr float EdgeRate = 0.12f;  // 1/s
  edges.intensity =
      engine::MoveTowards(edges.intensity, Lerp(0.1f, 0.14f, _blurStrength), EdgeRate * CameraStep);
  // Below `LeastFringe`, chromatic aberration is smaller than half a pixel. Nobody would see it,
  // but it costs time.
  constexpr float LeastFringe = 0.05f, Fringe = 0.2f;
  edges.chromaticAberration =
      _nitro < LeastFringe ? 0 : Lerp(0, Fringe * _parameters->PostProcessAberration, _nitro);
}

}  // namespace game
