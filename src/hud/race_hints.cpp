#include "hud/race_hints.h"

#include "bike/car_control.h"
#include "bike/car_steer.h"
#include "bike/mind.h"
#include "bike/moto_death.h"
#include "effects/slow_motion.h"
#include "engine/sdk/texts.h"
#include "race/game_service.h"
#include "race/race.h"
#include "rivals/player_fighting_behaviour.h"
#include "road/rhd_flipper.h"

namespace game {

using engine::Seconds, engine::Time, engine::Until;

namespace {

// The player has changed lanes after moving this many metres to the side.
constexpr float HalfLane = 2;

/// Shows a hand that swipes as the player should. `side` is the direction on the road: -1 is left,
/// 1 is right.
template <class Hand>
void Swipe(Hand& hand, float side, const RHDFlipper& mirror) {
  if (side * mirror.Hand() < 0)
    hand.Play("Left");
  else
    hand.Play("Right");
}

}  // namespace

void RaceHint::FollowLifeOf(Race& race) {
  if (!race.player) return;
  _slowMotion = race.player->Get<SlowMotion>();
  _death = race.player->Get<MotoDeath>();
}

bool RaceHint::IsRiding() const {
  return _death && !_death->IsDied();
}

void RaceHint::AllowSlowMotion(bool isAllowed) {
  // Only the lesson that forbade slow motion may allow it again.
  if (isAllowed && !_holdsTime) return;
  _holdsTime = !isAllowed;
  if (_slowMotion) _slowMotion->followsHits = isAllowed;
}

// --- throttle and lanes

void SwipeHint::Constructor(Race& race) {
  FollowLifeOf(race);
  if (race.player) _control = race.player->Get<CarControl>();
}

engine::Routine SwipeHint::Teach() {
  constexpr double HoldTime = 0.8;  // seconds for which the player must hold the throttle
  if (!_control) co_return;
  co_await Seconds(0.5);
  text->Say("HOLD TO RIDE");
  hand.Play("Hold");
  for (double held = 0; held < HoldTime;) {
    co_await engine::NextFrame();
    held = _control->accelerate ? held + Time::Delta() : 0;
    _control->mind->SetBrakes(!_control->accelerate);
  }
  hand.Play("End");
  co_await TeachLanes();
  object.Destroy();
}

/// Teaches how to change lanes, unless the player has already done it.
engine::Routine SwipeHint::TeachLanes() {
  constexpr double FadeTime = 0.5;  // seconds until the hand has faded
  // The player must steer this many metres to the side, which is enough to pass a car.
  constexpr float SwipeDistance = 1;
  const auto& steer = *_control->steer;
  const auto hasSwiped = [&steer, place = steer.TriggerPosition] {
    return std::abs(steer.TriggerPosition - place) > SwipeDistance;
  };
  while (!hasSwiped()) {
    co_await Until([&] { return hasSwiped() || IsCarAhead(); });
    if (hasSwiped()) co_return;
    text->Say("SWIPE TO CHANGE LANE");
    hand.Play("Swipe");
    co_await Until([&] { return hasSwiped() || !IsCarAhead(); });
    hand.Play("End");
    co_await Seconds(FadeTime);
  }
}

bool SwipeHint::IsCarAhead() const {
  // The hint appears when the next car is closer than this many times `safe_distance`. The bike
  // reaches the car about 4 s later.
  constexpr float HintDistanceFactor = 6;
  return IsRiding() && _control->steer->DistanceToCarAhead() <
                           HintDistanceFactor * _control->steer->safe_distance;
}

void SwipeHint::OnDisabled() {
  RaceHint::OnDisabled();
  if (_control) _control->mind->SetBrakes(false);
}

// --- passing a car and returning

void TapHint::Constructor(Race& race, RHDFlipper& mirror) {
  _mirror = &mirror;
  FollowLifeOf(race);
  if (!race.player) return;
  _control = race.player->Get<CarControl>();
  _steer = race.player->Get<CarSteer>();
}

bool TapHint::ShouldSwipe(bool isInOwnLane) const {
  // The hint appears when the next car is closer than this many times `safe_distance`.
  constexpr float EarliestFactor = 3;
  // If the car is closer than this many times `safe_distance`, there is no time for a hint.
  constexpr float LatestFactor = 2;
  constexpr float FreeRoad = 30;  // this many metres of road must be free beyond the car ahead
  // A player less than this many metres from the middle of the road is already changing lanes.
  constexpr float MiddleDistance = 0.5f;
  const float side = _control->transform.Position().x;
  if (!IsRiding() || (isInOwnLane ? side < MiddleDistance : side > -MiddleDistance)) return false;
  const float right = _steer->dist2nearest_r, left = _steer->dist2nearest_l;
  const float ahead = isInOwnLane ? right : left, beside = isInOwnLane ? left : right;
  return ahead < EarliestFactor * _steer->safe_distance &&
         ahead > LatestFactor * _steer->safe_distance && beside > ahead + FreeRoad;
}

engine::Routine TapHint::Teach() {
  if (!_control) co_return;
  AllowSlowMotion(false);
  co_await Seconds(1);
  for (int passes = 0, returns = 0; passes < tutorsCount || returns < tutorsCount;) {
    for (const bool toPass : {true, false}) {
      int& told = toPass ? passes : returns;
      if (told >= tutorsCount || !ShouldSwipe(toPass)) continue;
      co_await Tell(toPass);
      told += _hasSwiped;
    }
    co_await engine::NextFrame();
  }
  object.Destroy();
}

/// Shows the hint until the player swipes or crashes, or until no car is close ahead any more.
engine::Routine TapHint::Tell(bool toPass) {
  constexpr double Pause = 1;  // seconds until the next hint
  text->Say(toPass ? "SWIPE TO PASS" : "SWIPE BACK");
  Swipe(hand, toPass ? -1.f : 1.f, *_mirror);
  const float lane = _control->transform.Position().x;
  co_await Until([this, lane, toPass] {
    _hasSwiped = std::abs(_control->transform.Position().x - lane) > HalfLane;
    const float ahead = toPass ? _steer->dist2nearest_r : _steer->dist2nearest_l;
    return _hasSwiped || !IsRiding() || ahead > 4 * _steer->safe_distance;
  });
  _hasSwiped = _hasSwiped && IsRiding();
  hand.Play("Hide");
  co_await Seconds(Pause);
}

// --- nitro

void NitroHint::Constructor(Race& race, GameService& game) {
  _game = &game;
  FollowLifeOf(race);
}

bool NitroHint::IsCharged() const {
  constexpr float EnoughCharge = 0.75f;
  const auto& nitro = nitroView->PlayerNitro;
  return nitro && nitro->NormalizedCount() >= EnoughCharge;
}

/// Waits until there is enough nitro, and then teaches how to start it.
engine::Routine NitroHint::Teach() {
  co_await Seconds(1);
  co_await Until([this] { return !_game->IsKeepLine; });
  AllowSlowMotion(false);
  nitroView->DrawInstant();
  co_await Seconds(2.5);
  co_await Until([this] { return IsRiding() && IsCharged(); });
  text->Say("nitro_tuuorial");
  hand.Play("Tap");
  co_await Until([this] { return nitroView->PlayerNitro->IsActive(); });
  co_await Seconds(0.25);
  hand.Play("Hide");
  AllowSlowMotion(true);
}

// --- blows

void BlowHint::Constructor(Race& race, RHDFlipper& mirror) {
  _race = &race;
  _mirror = &mirror;
  FollowLifeOf(race);
  if (!race.player) return;
  _fighting = race.player->Get<PlayerFightingBehaviour>();
  _steer = race.player->Get<CarSteer>();
}

/// Returns how far to the right of the player a rival is, m. Returns 0 if no rival is within reach,
/// and while bikes keep their lane after the start. Also returns 0 if a car is near, because a
/// player who looks at the hint could hit the car. Once the hint `isShown`, the rival may be
/// farther away and a car may be nearer. Otherwise the hint would be gone before players can read
/// it.
float BlowHint::RivalAside(bool isShown) const {
  const Range ReachAhead{-0.5f, 3.5f};  // how far ahead of the player a rival can be for a blow, m
  constexpr float ReachAside = 5;       // how far to the side a rival can be for a blow, m
  const float slack = isShown ? 4 : 0;  // m
  const float far = (isShown ? 1.5f : 3) * _steer->safe_distance;
  if (_steer->IsKeepLine() || _steer->DistanceToCarAhead() < far) return 0;
  for (const auto& rival : _race->rivals) {
    if (!rival || rival->Get<MotoDeath>()->IsDied()) continue;
    const engine::Vector3 at = rival->transform.Position();
    const engine::Vector3 way = at - _race->player->transform.Position();
    const float free = at.x > 0 ? _steer->dist2nearest_r : _steer->dist2nearest_l;
    if (ReachAhead.Contains(way.z, slack) && std::abs(way.x) < ReachAside && free > far)
      return way.x;
  }
  return 0;
}

engine::Routine BlowHint::Teach() {
  // Shortest time between two hints, s. A rival who gets out of reach may soon be back.
  constexpr double Pause = 0.3;
  if (!_fighting) co_return;
  _fighting->Attacked.Add(this, [this](AttackTypeId) { _hasHit = true; });
  while (!_hasHit) {
    co_await Until([this] { return _hasHit || (IsRiding() && RivalAside(false) != 0); });
    if (_hasHit) break;
    const float side = RivalAside(false);
    text->Say("SWIPE TO HIT A RIVAL");
    Swipe(hand, side, *_mirror);
    co_await Until([this, side] { return _hasHit || !IsRiding() || side * RivalAside(true) <= 0; });
    hand.Play("Hide");
    co_await Seconds(Pause);
  }
  object.Destroy();
}

}  // namespace game
