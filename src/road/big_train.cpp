#include "road/big_train.h"

#include "race/race.h"

namespace game {

void BigTrain::Initialize(const RailTrack& track) {
  _track = track;
  _drivenDistance = length;
  Place();
}

void BigTrain::OnUpdate() {
  constexpr float HornDistance = 420;   // the horn sounds this far ahead of the player, m
  constexpr float DeleteDistance = 60;  // the train is deleted this far behind the player, m
  const auto& player = _race->player;
  if (!player) return;
  const float playerZ = player->transform.Position().z;
  if (!_isRolling) {
    if (!IsTimeToGo(playerZ)) return;
    _isRolling = true;
    rolling->Play();
  }
  _drivenDistance += speed * engine::Time::Delta();
  Place();
  const float front = coaches.front().object->transform.Position().z;
  if (!_hasHonked && front - playerZ < HornDistance) {
    _hasHonked = true;
    horn->Play();
  }
  const bool isPast = coaches.back().object->transform.Position().z < playerZ - DeleteDistance;
  if (isPast || _drivenDistance >= _track.path.Length()) object.Destroy();
}

/// True if the train must start now to meet the player halfway along the straight track.
bool BigTrain::IsTimeToGo(float playerZ) const {
  constexpr float PlayerSpeed = 90;  // m/s; a usual speed in a race
  const float half = (_track.to - _track.from) / 2;
  const float time = (_track.enters + half + length / 2 - _drivenDistance) / speed;
  return _track.from + half - playerZ < PlayerSpeed * time;
}

void BigTrain::Place() {
  for (const Coach& coach : coaches) {
    const engine::Pose pose = _track.PoseOf(_drivenDistance - coach.middle, coach.halfWheelbase);
    coach.object->transform.SetPosition(pose.position);
    coach.object->transform.SetRotation(pose.rotation);
  }
}

}  // namespace game
