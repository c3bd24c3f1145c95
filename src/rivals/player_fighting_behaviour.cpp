#include "rivals/player_fighting_behaviour.h"

#include "bike/finger.h"
#include "bike/impact_absorber.h"
#include "data/static_data_service.h"
#include "riders/fight_animation.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "riders/rig_transforms.h"
#include "rivals/ride_together.h"
#include "rivals/rival_spacing.h"
#include "sound/feedback_service.h"

namespace game {

using engine::Time;
using engine::Vector3;

void PlayerFightingBehaviour::Constructor(Finger& finger, StaticDataService& staticData,
                                          FeedbackService& feedback) {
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
  animation->LeftKicked.Add(this, &PlayerFightingBehaviour::LeftKicked);
  animation->RightKicked.Add(this, &PlayerFightingBehaviour::RightKicked);
  together->RidingPassed.Add(this, &PlayerFightingBehaviour::Push);
  impact->Received.Add(this, &PlayerFightingBehaviour::OnImpact);
}

const balance::SideKick& PlayerFightingBehaviour::Rules() const {
  return _staticData->Balance().Gameplay.Fighting.SideKick;
}

void PlayerFightingBehaviour::OnUpdate() {
  _isPrepareToKick = false;
  if (!_isOn) return;
  if (player->IsDead()) return LetGo();
  RememberSwipe();
  if (IsRested())
    if (const Target target = Nearest(Swipe())) Prepare(target);
  for (Opponent& opponent : _opponents)
    if (opponent.target) Follow(opponent);
}

// --- reach

Vector3 PlayerFightingBehaviour::OffsetFrom(const FightingTarget& target) const {
  return player->body->Position() - target.Body().Position();
}

/// True if the rival is in reach now, or will be in the next 0.03 s.
bool PlayerFightingBehaviour::IsInReach(const FightingTarget& target) const {
  const Range Height{-1, 1};  // how much higher or lower the rival may be, m
  const auto& rules = Rules();
  const Vector3 way = OffsetFrom(target);
  const Vector3 speed = player->body->velocity - target.Body().velocity;
  constexpr float PlannedFrame = 1 / 60.f;  // SpeedExtrapolation counts frames of this length, s
  const float moment =
      PlannedFrame * rules.SpeedExtrapolation * rules.ReactionOn(AttackTypeId::Kick).KickTime;
  const Vector3 later = way + speed * moment;
  return (rules.ZPositionRange.Contains(later.z) || rules.ZPositionRange.Contains(way.z)) &&
         Height.Contains(later.y) && rules.ZSpeedRange.Contains(speed.z);
}

bool PlayerFightingBehaviour::HasLeft(const FightingTarget& target) const {
  return !Rules().ZPositionRange.Contains(OffsetFrom(target).z, Rules().ZPositionThreshold);
}

void PlayerFightingBehaviour::Follow(Opponent& opponent) {
  const Target target = opponent.target;
  if (IsInReach(*target)) {
    opponent.closeContactTime += Time::Delta();
    if (target == _currentTarget && !IsRested()) CallOffIfGone();
  } else if ((target == _currentTarget || target == _togetherTarget) && HasLeft(*target)) {
    opponent.closeContactTime = 0;
    if (target == _currentTarget) Reset();
    StopTogether();
  }
  StayTogether(opponent);
}

// --- the swipe

float PlayerFightingBehaviour::SwipeSpeed() const {
  const float speed = _finger->Speed();
  return std::abs(speed) > dragSensitive ? speed : 0;
}

/// Remembers a swipe that comes too early, so that the player strikes as soon as that is possible.
/// If a swipe has already started a blow, the rest of the swipe does not count.
void PlayerFightingBehaviour::RememberSwipe() {
  constexpr float MemoryTime = 0.75f;  // early swipes count for this long, s
  const float speed = SwipeSpeed();
  if (_isKick || speed * _earlySwipe < 0 || Time::Now() > _earlySwipeAt + MemoryTime)
    _earlySwipe = 0;
  if (speed == 0 || _isKick || IsRested()) return;
  _earlySwipe += speed * Time::RealDelta();
  _earlySwipeAt = Time::Now();
}

float PlayerFightingBehaviour::Swipe() const {
  // A remembered swipe only counts if it is at least this long, as a share of the screen's width.
  constexpr float ShortestSwipe = 0.03f;
  const float speed = SwipeSpeed();
  return speed != 0 ? speed : std::abs(_earlySwipe) >= ShortestSwipe ? _earlySwipe : 0;
}

bool PlayerFightingBehaviour::IsRested() const {
  return Time::Now() - _lastKick > Rules().Timeout;
}

PlayerFightingBehaviour::Target PlayerFightingBehaviour::Nearest(float side) const {
  Target nearest;
  for (const auto& [target, time] : _opponents) {
    if (!target || !target->CanBeStruck() || !IsInReach(*target)) continue;
    if (OffsetFrom(*target).x * side >= 0) continue;
    if (!nearest || std::abs(OffsetFrom(*target).x) < std::abs(OffsetFrom(*nearest).x))
      nearest = target;
  }
  return nearest;
}

/// Cancels a blow if the rival has got away, or if the player quickly swipes back.
void PlayerFightingBehaviour::CallOffIfGone() {
  const float toward = SwipeSpeed() * (_side == FightSide::Left ? -1.f : 1.f);
  const float distance = std::abs(OffsetFrom(*_currentTarget).x);
  const bool isTooFar =
      _attackTypeId && distance >= Rules().ReactionOn(*_attackTypeId).ValidDistance;
  const bool hasSwung =
      _attackTypeId && Time::Now() - _lastKick > animation->KickTime(*_attackTypeId) / 2;
  if ((toward < 0 && !hasSwung) || (toward == 0 && isTooFar)) Reset();
}

void PlayerFightingBehaviour::Prepare(Target target) {
  StopTogether();
  const float aside = OffsetFrom(*target).x;
  _side = aside > 0 ? FightSide::Left : FightSide::Right;
  _isPrepareToKick = true;
  if (std::exchange(_currentTarget, target) != target) _attackTypeId.reset();
  const float distance = std::abs(aside);
  if (!_attackTypeId) _attackTypeId = ChooseAttack(distance);
  if (distance < Rules().ReactionOn(*_attackTypeId).ActivationDistance) Start(*_attackTypeId);
}

AttackTypeId PlayerFightingBehaviour::ChooseAttack(float distance) const {
  for (const AttackTypeId typeId :
       {AttackTypeId::Punch, AttackTypeId::Kick, AttackTypeId::WeaponShort})
    if (distance < Rules().ReactionOn(typeId).MaxAttackDistance) return typeId;
  return AttackTypeId::WeaponFar;
}

void PlayerFightingBehaviour::Start(AttackTypeId typeId) {
  _isKick = true;
  _lastKick = Time::Now();
  animation->target = _currentTarget->spawner->motoBikerSitPosition;
  if (_side == FightSide::Left)
    animation->LeftAttack(typeId);
  else
    animation->RightAttack(typeId);
  constexpr float Fastest = 12;  // how fast the rival comes closer, m/s
  _currentTarget->spacing->MeetBlow(static_cast<float>(_side) * animation->reach,
                                    animation->KickTime(typeId), Fastest);
}

/// When the player falls, cancels the blow and lets go of a rival who is locked to the player.
void PlayerFightingBehaviour::LetGo() {
  Reset();
  StopTogether();
  _togetherTarget = nullptr;
}

/// Cancels a blow before it lands. The player may strike again at once.
void PlayerFightingBehaviour::Reset() {
  if (_attackTypeId) animation->ForceStop();
  if (_isKick && _currentTarget) _currentTarget->spacing->MeetBlow(0, 0, 0);
  if (_isKick) _lastKick = -100;
  _attackTypeId.reset();
  _currentTarget = nullptr;
  _isKick = false;
}

void PlayerFightingBehaviour::Land(AttackTypeId typeId, FightSide side) {
  _isKick = false;
  const Target target = std::exchange(_currentTarget, nullptr);
  _attackTypeId.reset();
  if (!target) return;
  target->ApplySideKick(typeId, side);
  _feedback->WeakAccident();
  Attacked(typeId);
}

// --- side by side

/// Locks the player and a rival side by side if the rival has been close for a while. The lock only
/// ends at twice the distance at which it begins. Otherwise a small difference in speed would end
/// it.
void PlayerFightingBehaviour::StayTogether(Opponent& opponent) {
  constexpr float UnlockFactor = 2;
  const auto& rules = Rules();
  const Vector3 way = OffsetFrom(*opponent.target);
  if (IsBeside(*opponent.target) && opponent.closeContactTime > rules.CloseContactTime &&
      std::abs(way.x) <= rules.CloseContactXDistance && together->CanBeTogether()) {
    _togetherTarget = opponent.target;
    together->BeTogether(opponent.target->Get<CarControl>());
  }
  if (opponent.target == _togetherTarget &&
      engine::Length(way) > UnlockFactor * rules.CloseContactCancelDistance)
    StopTogether();
}

void PlayerFightingBehaviour::StopTogether() {
  if (together->IsLocked()) together->StopTogether();
}

bool PlayerFightingBehaviour::IsBeside(const FightingTarget& target) const {
  return engine::Length(OffsetFrom(target)) <= Rules().CloseContactCancelDistance;
}

/// Pushes the rival away from the player.
void PlayerFightingBehaviour::Push() {
  const Target target = std::exchange(_togetherTarget, nullptr);
  if (!target || !IsBeside(*target)) return;
  const bool isLeft = OffsetFrom(*target).x > 0;
  target->ApplySideKick(AttackTypeId::Push, isLeft ? FightSide::Left : FightSide::Right);
}

// --- ramming a rival from behind

void PlayerFightingBehaviour::OnImpact(Vector3 impulse) {
  const auto& rules = _staticData->Balance().Gameplay.Fighting.BackKick;
  const Vector3 given = -impulse;
  if (!_isOn || glm::dot(transform.Forward(), engine::Normalized(given)) <= rules.MinDotValue)
    return;
  for (const Opponent& opponent : _opponents) {
    if (!opponent.target || !opponent.target->IsAlive()) continue;
    const Vector3 way = OffsetFrom(*opponent.target);
    if (rules.XPositionRange.Contains(way.x) && rules.YPositionRange.Contains(way.y) &&
        rules.ZPositionRange.Contains(way.z))
      opponent.target->ApplyBackKick(given);
  }
}

}  // namespace game
