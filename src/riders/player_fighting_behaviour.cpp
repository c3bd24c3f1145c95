/*
 * Turns the player's sideways finger drag into blows at rival riders, and handles riding side by
 * side and ramming from behind. In every frame, each rival passes through a test of reach, then
 * the drag, then the side-by-side check. A drag toward a rival chooses an attack and starts its
 * animation; the rival is struck only in Land. The current target and the chosen attack link these
 * steps, and both Reset and Land clear them. OnStart must run before the first update, because it
 * fetches the components used there.
 */
#include "riders/player_fighting_behaviour.h"

#include "bike/finger.h"
#include "bike/impact_absorber.h"
#include "data/i_static_data_service.h"
#include "riders/fight_animation.h"
#include "riders/ride_together.h"
#include "sound/feedback_service.h"

namespace game {

using engine::Time;
using engine::Vector3;

namespace {

bool IsIn(const Range& range, float value, float more = 0) {
  return range.Min - more <= value && value <= range.Max + more;
}

}  // namespace

void PlayerFightingBehaviour::Constructor(Finger& finger, IStaticDataService& staticData,
                                          IFeedbackService& feedback) {
  _finger = &finger;
  _staticData = &staticData;
  _feedback = &feedback;
}

void PlayerFightingBehaviour::Initialize(
    const std::vector<engine::Ref<engine::SceneObject>>& rivals) {
  _opponents.clear();
  for (const auto& rival : rivals)
    if (rival) _opponents.push_back({rival->Get<FightingTarget>()});
}

void PlayerFightingBehaviour::OnStart() {
  _player = Get<CarControl>();
  _together = Get<RideTogether>();
  _animation = GetInChildren<FightAnimation>();
  _animation->LeftKicked.Add(this, &PlayerFightingBehaviour::LeftKicked);
  _animation->RightKicked.Add(this, &PlayerFightingBehaviour::RightKicked);
  _together->RidingPassed.Add(this, &PlayerFightingBehaviour::Push);
  Get<ImpactAbsorber>()->Received.Add(this, &PlayerFightingBehaviour::OnImpact);
}

const balance::SideKick& PlayerFightingBehaviour::Rules() const {
  return _staticData->Balance().Gameplay.Fighting.SideKick;
}

void PlayerFightingBehaviour::OnUpdate() {
  // Cleared before the early return, so it cannot stay set when fighting is off or the player is
  // dead. Prepare sets it again.
  _isPrepareToKick = false;
  if (!_isOn || _player->IsDead()) return;
  for (Opponent& opponent : _opponents)
    if (opponent.target) TryKick(opponent);
}

// --- who is in reach

Vector3 PlayerFightingBehaviour::WayFrom(const FightingTarget& target) const {
  // Points from the rival to the player: a positive x means that the rival is on the player's
  // left.
  return _player->body->Position() - target.Body().Position();
}

/// Now, or by the time when a blow would land.
bool PlayerFightingBehaviour::IsInReach(const FightingTarget& target) const {
  const Range Height{-1, 1};  // m
  const auto& rules = Rules();
  const Vector3 way = WayFrom(target);
  const Vector3 speed = _player->body->velocity - target.Body().velocity;
  const Vector3 later = way + speed * (Time::Delta() * _animation->KickTime(AttackTypeId::Kick) *
                                       rules.SpeedExtrapolation);
  // Only the z position may match either now or later. Height is tested at the predicted place,
  // and the z speed must fit as well.
  return (IsIn(rules.ZPositionRange, later.z) || IsIn(rules.ZPositionRange, way.z)) &&
         IsIn(Height, later.y) && IsIn(rules.ZSpeedRange, speed.z);
}

bool PlayerFightingBehaviour::HasLeft(const FightingTarget& target) const {
  // The margin is wider than in IsInReach. With a range of -2 to 2 and a threshold of 0.5, reach
  // ends beyond 2, but the rival has left only beyond 2.5. In between, a blow and the contact time
  // are kept.
  return !IsIn(Rules().ZPositionRange, WayFrom(target).z, Rules().ZPositionThreshold);
}

void PlayerFightingBehaviour::TryKick(Opponent& opponent) {
  const Target target = opponent.target;
  if (IsInReach(*target)) {
    opponent.closeContactTime += Time::Delta();
    FollowDrag(target, WayFrom(*target).x);
  } else if ((target == _currentTarget || target == _togetherTarget) && HasLeft(*target)) {
    opponent.closeContactTime = 0;
    // Losing the rival alongside must not cancel a blow aimed at another one.
    if (target == _currentTarget) Reset();
    StopTogether();
  }
  StayTogether(opponent);
}

// --- the drag

/// `aside`: how far right of the rival he rides, m.
void PlayerFightingBehaviour::FollowDrag(Target target, float aside) {
  const float drag = _finger->Drag();
  const bool isLeft = drag<-dragSensitive, isRight = drag> dragSensitive;
  if (Time::Now() - _lastKick > Rules().Timeout) {
    // The drag must point at the rival. At 1.2 m to the right of him, only a left drag prepares a
    // blow, with distance 1.2.
    if (aside > 0 && isLeft) return Prepare(target, FightSide::Left, aside);
    if (aside < 0 && isRight) return Prepare(target, FightSide::Right, -aside);
    return;
  }
  // A blow is on its way. Dragging back, or riding off, calls it off.
  if (target != _currentTarget) return;
  const bool isBack = _side == FightSide::Left ? isRight : isLeft;
  const bool isOn = _side == FightSide::Left ? isLeft : isRight;
  // Distance calls the blow off only once the finger no longer drags toward the rival.
  const bool isTooFar =
      _attackTypeId && std::abs(aside) >= ReactionOn(*_staticData, *_attackTypeId).ValidDistance;
  if (isBack || (!isOn && isTooFar)) Reset();
}

void PlayerFightingBehaviour::Prepare(Target target, FightSide side, float distance) {
  StopTogether();
  _side = side;
  _isPrepareToKick = true;
  _currentTarget = target;
  // Chosen once and kept while the player closes in over several frames, until Reset or Land
  // clears it.
  if (!_attackTypeId) _attackTypeId = ChooseAttack(distance);
  if (distance < ReactionOn(*_staticData, *_attackTypeId).ActivationDistance)
    Start(*_attackTypeId, side);
}

AttackTypeId PlayerFightingBehaviour::ChooseAttack(float distance) const {
  // The order matters, as the first sufficient reach wins. If the limits were 1, 1.5 and 2, a
  // distance of 1.2 would give Kick, and exactly 2 would give WeaponFar.
  for (const AttackTypeId typeId :
       {AttackTypeId::Punch, AttackTypeId::Kick, AttackTypeId::WeaponShort})
    if (distance < ReactionOn(*_staticData, typeId).MaxAttackDistance) return typeId;
  return AttackTypeId::WeaponFar;
}

void PlayerFightingBehaviour::Start(AttackTypeId typeId, FightSide side) {
  _isKick = true;
  // Starts the timeout, during which FollowDrag can only cancel. Reset leaves this time alone, so
  // a cancelled blow also costs the wait.
  _lastKick = Time::Now();
  if (side == FightSide::Left)
    _animation->LeftAttack(typeId);
  else
    _animation->RightAttack(typeId);
}

void PlayerFightingBehaviour::Reset() {
  // Must come before the type is cleared, since the type tells whether an attack needs stopping.
  if (_attackTypeId) _animation->ForceStop();
  _attackTypeId.reset();
  _currentTarget = nullptr;
  _isKick = false;
}

void PlayerFightingBehaviour::Land(AttackTypeId typeId, FightSide side) {
  _isKick = false;
  // Taken out before the hit is applied, so one blow cannot land twice. After a Reset there is no
  // target, and nothing is hit.
  const Target target = std::exchange(_currentTarget, nullptr);
  _attackTypeId.reset();
  if (!target) return;
  target->ApplySideKick(typeId, side);
  _feedback->WeakAccident();
  Attacked(typeId);
}

// --- side by side

void PlayerFightingBehaviour::StayTogether(Opponent& opponent) {
  const auto& rules = Rules();
  const Vector3 way = WayFrom(*opponent.target);
  if (opponent.closeContactTime > rules.CloseContactTime &&
      std::abs(way.x) <= rules.CloseContactXDistance && _together->CanBeTogether()) {
    _togetherTarget = opponent.target;
    _together->BeTogether(opponent.target->Get<CarControl>());
  }
  // Uses the full distance, whereas joining above looks only at the sideways gap.
  if (opponent.target == _togetherTarget && engine::Length(way) > rules.CloseContactCancelDistance)
    StopTogether();
}

void PlayerFightingBehaviour::StopTogether() {
  if (_together->IsLocked()) _together->StopTogether();
}

/// Away from him, whichever side the other rides on.
void PlayerFightingBehaviour::Push() {
  const Target target = std::exchange(_togetherTarget, nullptr);
  if (!target) return;
  const bool isLeft = WayFrom(*target).x > 0;
  target->ApplySideKick(AttackTypeId::Push, isLeft ? FightSide::Left : FightSide::Right);
}

// --- from behind

void PlayerFightingBehaviour::OnImpact(Vector3 impulse) {
  const auto& rules = _staticData->Balance().Gameplay.Fighting.BackKick;
  // The player receives the opposite of what he gives. Ramming forward yields a backward impulse,
  // so its negative points along the bike's forward direction and passes the test.
  const Vector3 given = -impulse;
  if (!_isOn || glm::dot(transform.Forward(), engine::Normalized(given)) <= rules.MinDotValue)
    return;
  for (const Opponent& opponent : _opponents) {
    if (!opponent.target || !opponent.target->IsAlive()) continue;
    const Vector3 way = WayFrom(*opponent.target);
    // No rival is singled out: each living one inside this box gets the full impulse.
    if (IsIn(rules.XPositionRange, way.x) && IsIn(rules.YPositionRange, way.y) &&
        IsIn(rules.ZPositionRange, way.z))
      opponent.target->ApplyBackKick(given);
  }
}

}  // namespace game
