#include "road/train.h"

#include <algorithm>

#include "content/game_factory.h"
#include "engine/async/wait.h"
#include "race/race.h"
#include "road/layers.h"

namespace game {

using engine::Vector3;
using Ends = engine::BezierPath::Ends;

void TrainService::RemoveTrain(const Train& train) {
  const auto found = std::ranges::find_if(
      ActiveTrains, [&](const engine::Ref<Train>& other) { return other.Get() == &train; });
  if (found != ActiveTrains.end()) ActiveTrains.erase(found);
}

void Train::Constructor(RoadHazards& hazards, Race& race, TrainService& trains) {
  RoadHazard::Constructor(hazards);
  _race = &race;
  _trains = &trains;
}

void Train::Depart(const RailTrack& track) {
  _track = &track;
  _drivenDistance = std::max(length, track.enters - speed * TimeToRoad());
  for (const auto& car : cars) car->body->Teleport(PoseOf(*car));
  _trains->AddTrain(*this);
}

void Train::OnDestroyed() {
  _trains->RemoveTrain(*this);
}

// --- driving

void Train::OnPhysicsStep() {
  constexpr float DeleteDistance = 150;  // the train is deleted this far behind the player, m
  if (!_track) return;
  _drivenDistance +=
      (_drivenDistance < _track->enters ? SpeedToRoad() : speed) * engine::Time::PhysicsStep;
  for (const auto& car : cars) car->body->MoveTo(PoseOf(*car));
  const auto& player = _race->player;
  const float rear = _track->path.PointAtDistance(_drivenDistance - length, Ends::Stop).z;
  if (!_hasHonked && player && IsNear(player->transform.Position().z)) {
    _hasHonked = true;
    horn->Play();
  }
  const bool isForgotten = player && rear < player->transform.Position().z - DeleteDistance;
  if (isForgotten || _drivenDistance >= _track->path.Length()) object.Destroy();
}

/// Returns how many seconds remain until the train must enter the lane, so that it meets the player
/// halfway along its track there.
float Train::TimeToRoad() const {
  constexpr float LeastPlayerSpeed = 85;  // a slower player counts as this fast, m/s
  const auto& player = _race->player;
  if (!player) return 0;
  const auto body = player->Get<engine::RigidBody>();
  const float playerSpeed = std::max(LeastPlayerSpeed, body ? body->velocity.z : 0);
  const float middle = (_track->from + _track->to) / 2;
  const float timeOnRoad = (_track->to - middle) / speed;
  return std::max(0.f, (middle - player->transform.Position().z) / playerSpeed - timeOnRoad);
}

float Train::SpeedToRoad() const {
  constexpr float Slowest = 12, Fastest = 40;  // speed of the train before it reaches the lane, m/s
  const float time = TimeToRoad();
  return time > 0 ? engine::Clamp((_track->enters - _drivenDistance) / time, Slowest, Fastest)
                  : Fastest;
}

engine::Pose Train::PoseOf(const TrainCar& car) const {
  return _track->PoseOf(_drivenDistance - car.middle, car.halfWheelbase);
}

/// True if the player will meet the train within about 4 s.
bool Train::IsNear(float playerZ) const {
  constexpr float NearDistance = 480;  // m from the player to the train
  return _track->path.PointAtDistance(_drivenDistance, Ends::Stop).z - playerZ < NearDistance;
}

// --- what the train hits

bool Train::IsComing() const {
  return _track && !_isHarmless &&
         _track->path.PointAtDistance(_drivenDistance - length, Ends::Stop).z > _track->from;
}

std::optional<RoadHazards::Blocked> Train::WhereBlocked() const {
  constexpr float TrainHeight = 4;  // m
  // The train also blocks the lane this many metres before and past its track.
  constexpr float BlockedLength = 25;
  if (!IsComing()) return {};
  const float rear = _track->path.PointAtDistance(_drivenDistance - length, Ends::Stop).z;
  const float height = _track->path.PointAtDistance(_drivenDistance, Ends::Stop).y;
  return RoadHazards::Blocked{
      {{RailTrack::Lane - RailTrack::HalfWidth, height, _track->from - BlockedLength},
       {RailTrack::Lane + RailTrack::HalfWidth, height + TrainHeight,
        std::min(rear, _track->to) + BlockedLength}}};
}

/// Removes the train if it could hit a rider who starts again. Also removes a train that has just
/// hit the player.
void Train::MakeWay(float from, float to) {
  if (!_track) return;
  const float front = _track->path.PointAtDistance(_drivenDistance, Ends::Stop).z;
  const float rear = _track->path.PointAtDistance(_drivenDistance - length, Ends::Stop).z;
  if (rear > from && std::min(front, _track->from) < to) object.Destroy();
}

void TrainCar::OnCollisionEnter(const engine::Collision& collision) {
  train->WasHitBy(collision.object);
}

void Train::WasHitBy(const engine::SceneObject& other) {
  if (&other == _race->player.Get()) TurnOffCollisions();
}

/// Turns off the train's collisions after it has hit the player, so that fallen riders can start
/// again.
engine::Routine Train::TurnOffCollisions() {
  constexpr float CollisionTime = 0.5f;  // s from the hit until the collisions end
  if (_isHarmless) co_return;
  _isHarmless = true;
  co_await engine::Seconds(CollisionTime);
  for (const auto& car : cars) car->Get<engine::Collider>()->SetEnabled(false);
}

// --- the railway

void TrainSpawner::OnUpdate() {
  const auto& player = _race->player;
  if (_isSpawned || !player) return;
  const float distance = track.from - player->transform.Position().z;
  if (distance > distanceToSpawn) return;
  _isSpawned = true;
  Spawn().Forget();
}

engine::Task<> TrainSpawner::Spawn() {
  _train = co_await _factory->CreateTrain(engine::Pose{track.path.Vertex(0)});
  _train->Get<Train>()->Depart(track);
}

void TrainSpawner::OnDestroyed() {
  if (_train) _train->Destroy();
}

void WarningLamps::OnUpdate() {
  constexpr double Period = 0.8;      // time in which each warning lamp lights up once, s
  constexpr float Brightness = 0.5f;  // of the warning lamps; brighter lamps would turn yellow
  const bool isOn =
      !isForTrains || std::ranges::any_of(_trains->ActiveTrains, [](const auto& train) {
        return train && train->IsComing();
      });
  const bool isLeft = std::fmod(engine::Time::Now(), Period) < Period / 2;
  lamps->Set(engine::PaintSlot::LeftIndicator, color, isOn && isLeft ? Brightness : 0);
  lamps->Set(engine::PaintSlot::RightIndicator, color, isOn && !isLeft ? Brightness : 0);
}

}  // namespace game
