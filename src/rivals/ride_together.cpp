/*
 * Holds one mate at a time and, on each physics step with the throttle open, steers and pushes the
 * bikes toward a place side by side. Locking needs CanBeTogether to be true, while following
 * replaces the current mate at once.
 */
#include "rivals/ride_together.h"

#include "bike/car_steer.h"

namespace game {

using engine::Time;
using engine::Vector3;

// The cooldown runs from the start of a ride, so with 3 s and 7 s a full ride leaves 4 s of
// waiting.
bool RideTogether::CanBeTogether() const {
  return !_mate && Time::Now() > _startTime + cooldown;
}

void RideTogether::BeTogether(engine::Ref<CarControl> with) {
  if (!CanBeTogether()) throw std::logic_error("two riders cannot be locked together now");
  Begin(with, true);
}

// Stopping first clears the old mate's sideways shift, which would otherwise remain.
void RideTogether::SimpleFollowing(engine::Ref<CarControl> with) {
  StopTogether();
  Begin(with, false);
}

void RideTogether::Begin(engine::Ref<CarControl> with, bool isLocked) {
  _mate = with;
  _isLocked = isLocked;
  _startTime = Time::Now();
}

void RideTogether::StopTogether() {
  player->steer->PullAside(*this, 0);
  if (_mate) _mate->steer->PullAside(*this, 0);
  _mate = nullptr;
}

void RideTogether::OnPhysicsStep() {
  if (!_mate) return player->steer->PullAside(*this, 0);  // the rival may have left the race
  if (player->accelerate) {
    PullTogether();
  } else {
    // Only the pull pauses without throttle; the ride's time runs on.
    player->steer->PullAside(*this, 0);
    _mate->steer->PullAside(*this, 0);
  }
  if (Time::Now() - _startTime <= rideTogetherTime) return;
  const bool wasLocked = _isLocked;
  StopTogether();
  // Comes after the release, so handlers already find no mate.
  if (wasLocked) RidingPassed();
}

void RideTogether::PullTogether() {
  constexpr float LockForce = 5040;     // pulls two riders together who are locked side by side, N
  constexpr float FollowForce = 12000;  // pulls along a rival who is about to fall, N
  constexpr float DistanceBetweenBikes = 0.8f;  // m; closer bikes would overlap
  const Vector3 mate = _mate->body->Position();
  Vector3 place = player->body->Position();
  place.x += engine::Sign(mate.x - place.x) * DistanceBetweenBikes;
  // With the player at x = 2 and the mate at 5, the place is 2.8 and the mate is pulled left; from
  // 2.5 it is pushed right, away from the player.
  const Vector3 way = engine::Normalized(place - mate);
  _mate->steer->PullAside(*this, place.x - _mate->steer->RawCalculatedPosition.x);
  if (_isLocked) {
    const auto passed = static_cast<float>(Time::Now() - _startTime) / rideTogetherTime;
    player->steer->PullAside(*this, targetShiftCurve.Evaluate(passed));
    player->body->AddForce(way * -LockForce);
    _mate->body->AddForce(way * LockForce);
  } else {
    _mate->body->AddForce({way.x * FollowForce, 0, 0});
  }
}

}  // namespace game
