/*
 * Runs a rival's blow from countdown to landing. OnUpdate counts down while the player stays in
 * range, then Attack starts the animation and has the spacing component bring the rival to
 * striking distance. The blow is decided only when the animation reports back to Kicked, which
 * tests range and state again, since both bikes have moved meanwhile. A hit slows the player and
 * makes the bike weave, and the time stored for that holds back further blows.
 */
#include "rivals/rival_fighting_behaviour.h"

#include "bike/car_steer.h"
#include "data/static_data_service.h"
#include "race/game_service.h"
#include "riders/fight_animation.h"
#include "riders/fighting_hits_viewer.h"
#include "riders/personage_control.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "riders/rig_transforms.h"
#include "rivals/player_fighting_behaviour.h"
#include "rivals/ride_together.h"
#include "rivals/rival_spacing.h"

namespace game {

using engine::Vector3;

void RivalFightingBehaviour::Constructor(StaticDataService& staticData, GameService& game) {
  _staticData = &staticData;
  _game = &game;
}

void RivalFightingBehaviour::Initialize(engine::Ref<CarControl> player) {
  _player = player;
  _playerAnimation = player->GetInChildren<FightAnimation>();
  _playerFighting = player->Get<PlayerFightingBehaviour>();
  _playerTogether = player->Get<RideTogether>();
}

void RivalFightingBehaviour::OnStart() {
  // Both sides share one handler, because Kicked works out the side again from the positions at
  // landing.
  animation->LeftKicked.Add(this, &RivalFightingBehaviour::Kicked);
  animation->RightKicked.Add(this, &RivalFightingBehaviour::Kicked);
}

Vector3 RivalFightingBehaviour::OffsetToPlayer() const {
  return _player->body->Position() - rival->body->Position();
}

// The offset is signed, player minus rival, so the ranges can differ between left and right or
// ahead and behind. Needs `_player`, so callers test IsFightOn first.
bool RivalFightingBehaviour::IsPlayerNear() const {
  const auto& zone = _staticData->Balance().Gameplay.Fighting.AttakerBehaviour;
  const Vector3 way = OffsetToPlayer();
  return zone.RangeX.Contains(way.x) && zone.RangeY.Contains(way.y) && zone.RangeZ.Contains(way.z);
}

bool RivalFightingBehaviour::IsPlayerFighting() const {
  return (_playerFighting && (_playerFighting->IsKick() || _playerFighting->IsPrepareToKick() ||
                              engine::Time::Now() < _playerFighting->swaysUntil)) ||
         (_playerTogether && _playerTogether->IsRideTogether());
}

bool RivalFightingBehaviour::IsFightOn() const {
  return IsEnabled() && _game->ControllAllowed && _player && !_player->IsDead() &&
         !rival->IsDead() && !rival->steer->IsKeepLine();
}

bool RivalFightingBehaviour::IsReady() const {
  // `_lastBlow` is the start of a blow, not its landing, and only this test uses `rest`. The
  // countdown in OnUpdate ignores it.
  return IsFightOn() && engine::Time::Now() > _lastBlow + rest;
}

void RivalFightingBehaviour::ShowAnger(bool isAngry) {
  const auto rider = spawner->Personage();
  if (rider && rider->AngryEffect) rider->AngryEffect->SetActive(isAngry);
}

void RivalFightingBehaviour::OnUpdate() {
  // Returning here freezes `_cooldown` instead of resetting it, so the countdown resumes where it
  // stopped.
  if (!IsFightOn() || _isAttack || IsPlayerFighting()) return ShowAnger(false);
  const auto& rules = _staticData->Balance().Gameplay.Fighting.AttakerBehaviour;
  // Leaving the range for a single frame restores the full TimeBeforeAttack, even after a blow.
  _cooldown = IsPlayerNear() ? _cooldown - engine::Time::Delta() : rules.TimeBeforeAttack;
  ShowAnger(_cooldown < rules.SoonAttackTime);
  if (_cooldown > 0) return;
  _cooldown = rules.TimeBetweenAttack;
  Attack();
}

void RivalFightingBehaviour::Attack() {
  _isAttack = true;
  _lastBlow = engine::Time::Now();
  const float aside = OffsetToPlayer().x;
  const AttackTypeId typeId = ChooseAttack(std::abs(aside));
  animation->target = _player->Get<PersonageOnGameMotoSpawner>()->motoBikerSitPosition;
  if (aside < 0)
    animation->LeftAttack(typeId);
  else
    animation->RightAttack(typeId);
  constexpr float Fastest = 4;  // how fast the rival comes closer, m/s; a quick player can get away
  // The place is measured from the player, hence the minus: with the player to the right, `aside`
  // is positive and the rival belongs at -reach.
  spacing->MeetBlow(-engine::Sign(aside) * animation->reach, animation->KickTime(typeId), Fastest);
}

AttackTypeId RivalFightingBehaviour::ChooseAttack(float distance) {
  constexpr float ArmsLength = 1.5f, LegsLength = 2.5f;  // how far a punch and a kick reach, m
  if (const auto received = LastReceivedAttack) {
    const bool isShort = *received == AttackTypeId::Punch || *received == AttackTypeId::WeaponShort;
    // At 2 m, a received punch is out of reach, so it stays stored for a later blow and the rival
    // kicks. At 1 m it is returned and forgotten.
    if (distance < (isShort ? ArmsLength : LegsLength)) {
      LastReceivedAttack.reset();
      return *received;
    }
  }
  return distance > ArmsLength ? AttackTypeId::Kick : AttackTypeId::Punch;
}

void RivalFightingBehaviour::Kicked(AttackTypeId) {
  // Must come before the return below, or a blow interrupted by a fall or dizziness would block
  // all later ones.
  _isAttack = false;
  if (!IsFightOn()) return;
  const bool strikesBack = _playerFighting && _playerFighting->IsKick();
  const bool isHit = IsPlayerNear() && !strikesBack;
  // Shows the result beside the player, where it does not hide the road: on the free side after a
  // hit, between the two riders after a miss. Beside the player's own HIT, MISS would read as if
  // the player had missed.
  const float toRival = -engine::Sign(OffsetToPlayer().x);
  // With the rival at x 1 and the player at x 3, `toRival` is -1: a hit shows at +1, a miss at -1.
  const auto hits = _player->GetInChildren<FightingHitsViewer>();
  if (hits && !strikesBack)
    hits->Init(isHit ? HitAction::Hit : HitAction::Miss, isHit ? -toRival : toRival);
  if (_playerFighting) _playerFighting->Defended(isHit);
  if (!isHit) return;
  _playerAnimation->Damage(toRival);
  if (!_player->HasNitroBoosting())
    _player->body->velocity *=
        _staticData->Balance().Gameplay.Fighting.AttakerBehaviour.PlayerSpeedReduction;
  WobblePlayer();
}

engine::Routine RivalFightingBehaviour::WobblePlayer() {
  const auto& rules = _staticData->Balance().Gameplay.Fighting.AttakerBehaviour;
  const auto steer = _player->steer;
  if (_playerFighting) _playerFighting->swaysUntil = engine::Time::Now() + rules.PlayerWobblingTime;
  steer->Weave(*this, rules.PlayerWobblingAmplitude, rules.PlayerWobblingFrequency);
  co_await engine::Seconds(rules.PlayerWobblingTime);
  // The steering may be gone after the wait, so it is tested again.
  if (steer) steer->Weave(*this, 0, 0);
}

}  // namespace game
