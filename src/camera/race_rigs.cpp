#include "camera/race_rigs.h"

#include "camera/camera_view.h"

namespace game {

using engine::Clamp01;
using engine::Lerp;
using engine::Vector3;

namespace {

// FlyIn, FromAhead and Crane point the camera at this place, relative to the bike, m.
constexpr Vector3 LookTarget{0, 0, 2.5f};

}  // namespace

void RaceRigView::Begin(RaceRig rig, const WatchedBike& bike, double now) {
  _rig = rig;
  _began = now;
  _isPlaced = false;
  Follow(bike, now);
  _isPlaced = true;
}

void RaceRigView::Hurry(float& value, float wanted, float rate) const {
  value = _isPlaced ? Lerp(value, wanted, rate * CameraStep) : wanted;
}

void RaceRigView::Follow(const WatchedBike& bike, double now) {
  _fromFallen = engine::Zero;
  fieldOfView = 0;
  switch (_rig) {
    case RaceRig::Normal:
      return settings.isRace && CameraIntroToDrag(now) < 1 ? FlyIn(bike, now) : Normal(bike);
    case RaceRig::FromAhead:
      return FromAhead(bike);
    case RaceRig::ToBike:
      return ToBike(bike);
    case RaceRig::Crane:
      return Crane(bike, now);
    case RaceRig::Chase:
    case RaceRig::Fixed:
      return;
  }
}

/// Follows the bike from high above. When the bike goes to the side, the camera goes even farther,
/// so that players see the whole road.
void RaceRigView::Normal(const WatchedBike& bike) {
  const float closer = settings.isRace || settings.isHeist ? 0.5f : 1;
  const float braking = 0.06f * bike.brake * bike.speed;
  Hurry(_place.x, settings.toTheSide * bike.place.x, 20);
  Hurry(_place.y, std::max(bike.place.y + settings.above, closer * settings.leastHeight - braking),
        9);
  Hurry(_behind, Lerp(settings.behindAtRest, closer * settings.behind, 0.02f * bike.speed), 2);
  position = {_place.x, _place.y, bike.place.z - _behind};
  rotation = engine::FromEuler(settings.pitch * closer, 0, 0);
}

float RaceRigView::CameraIntroToDrag(double now) const {
  const auto passed = static_cast<float>(now - _began) - settings.introBegins;
  const float share = engine::SmoothStep(0, 1, settings.introRate * passed);
  return share * share * share;
}

/// Flies the camera in at the start of a race: from ahead of the bikes to its place behind them.
void RaceRigView::FlyIn(const WatchedBike& bike, double now) {
  constexpr float Height = 5;  // the camera's flight begins this high above the road, m
  // At the start of a race, the camera's flight begins this many metres before the place where the
  // clock starts.
  constexpr float DistanceBeforeStart = 15;
  const float share = CameraIntroToDrag(now);
  Normal(bike);
  const Vector3 start{0, Height,
                      bike.place.z + std::max(settings.startDistance - DistanceBeforeStart, 30.f)};
  const engine::Quaternion back = engine::LookRotation(bike.place + LookTarget - start);
  position = Lerp(start, position, share);
  rotation = Lerp(back, rotation, share);
  fieldOfView = Lerp(50, 66, share);
}

/// Keeps the camera ahead of the bike, beside the road and close to the ground. The faster the
/// bike, the nearer the camera.
void RaceRigView::FromAhead(const WatchedBike& bike) {
  constexpr float Ahead = 37;     // the camera is this far ahead of a standing bike, m
  constexpr float Height = 1.3f;  // height of the camera above the bike, m
  const float distance = std::abs(bike.place.z - _place.z);
  Hurry(_place.x, Lerp(5, 3.4f, 0.05f * distance), 3);
  _place.y = bike.place.y + Height;
  Hurry(_place.z, bike.place.z + Ahead - 0.25f * bike.speed, 20);
  position = _place;
  rotation = engine::LookRotation(bike.place + LookTarget - position);
  fieldOfView = Lerp(80, 40, 0.025f * distance);
}

/// Keeps the camera in front of the bike and looks back at it. If a car comes too close, moves the
/// camera aside and up.
void RaceRigView::ToBike(const WatchedBike& bike) {
  constexpr float Ahead = 9;  // the camera is this far ahead of a standing bike, m
  const bool isInTheWay = _place.x > 0 && bike.carOnTheRight / 2 < _place.z - bike.place.z;
  Hurry(_place.x, isInTheWay ? 0 : bike.steersTo, 3);
  Hurry(_place.y, bike.place.y + (isInTheWay ? 2.7f : 1.2f), 3);
  position = {_place.x, _place.y, bike.place.z + Ahead - 0.05f * bike.speed};
  _place.z = position.z;
  rotation = engine::LookRotation(bike.place + engine::Up - position);
}

/// Swings the camera from side to side, high above the road. Now and then it suddenly zooms.
void RaceRigView::Crane(const WatchedBike& bike, double now) {
  // Height of the camera above the bike, and its farthest distance to the side, m.
  constexpr float Height = 55, FarthestAside = 30;
  const auto time = static_cast<float>(std::fmod(now, 1000));
  const float swing = std::sin(0.2f * time);
  Hurry(_behind, 35 - 25 * std::sin(0.05f * time), 1);
  position = {FarthestAside * swing, bike.place.y + Height, bike.place.z - _behind};
  rotation = engine::LookRotation(bike.place + LookTarget - position);
  fieldOfView = 15 * std::floor(2 * (swing + 1)) + 5;
}

void RaceRigView::FollowTheFallen(Vector3 rider, bool hasRoof) {
  const Vector3 away{2.3f * _side, 5, -10}, above{0.1f, 5, -2};
  if (_fromFallen == engine::Zero) {
    _side = rider.x > 0 ? -1.f : 1.f;
    _fromFallen = position - rider;
  }
  _fromFallen = Lerp(_fromFallen, hasRoof ? above : away, CameraStep);
  position = rider + _fromFallen;
  rotation = engine::LookRotation(rider - position);
  constexpr float WideEnough = 60;  // degrees; replaces the narrow view of a zoom
  if (fieldOfView > 0) fieldOfView = WideEnough;
}

}  // namespace game
