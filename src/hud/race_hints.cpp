#include "hud/race_hints.h"

#include "bike/car_control.h"
#include "bike/car_steer.h"
#include "bike/moto_death.h"
#include "content/game_factory.h"
#include "effects/slow_motion.h"
#include "engine/sdk/texts.h"
#include "race/game_service.h"

namespace game {

using engine::Seconds, engine::Time, engine::Until;

void RaceHint::FollowLifeOf(IGameFactory& factory) {
  if (!factory.Player) return;
  factory.Player->Get<MotoDeath>()->Died.Add(this, &RaceHint::Hide);
  _slowMotion = factory.Player->Get<SlowMotion>();
}

void RaceHint::AllowSlowMotion(bool isAllowed) {
  if (_slowMotion) _slowMotion->SetEnabled(isAllowed);
}

// --- the throttle and the lanes

void SwipeHint::Constructor(IGameFactory& factory) {
  FollowLifeOf(factory);
  if (factory.Player) _control = factory.Player->Get<CarControl>();
}

engine::Routine SwipeHint::Teach() {
  constexpr float HalfLane = 2;   // m to the side: he has understood
  constexpr double Patience = 6;  // s
  co_await Seconds(1);
  text->Say("HOLD TO RIDE");
  hand.Play("Hold");
  co_await Until([this] { return !_control || _control->accelerate; });
  co_await Seconds(1);
  text->Say("SWIPE TO CHANGE LANE");
  hand.Play("Swipe");
  const float lane = _control->transform.Position().x;
  const double start = Time::Now();
  co_await Until([this, lane, start] {
    return std::abs(_control->transform.Position().x - lane) > HalfLane ||
           Time::Now() - start > Patience;
  });
  hand.Play("End");
  co_await Seconds(1);
  object.Destroy();
}

// --- past a car and back

void TapHint::Constructor(IGameFactory& factory) {
  FollowLifeOf(factory);
  if (!factory.Player) return;
  _control = factory.Player->Get<CarControl>();
  _steer = factory.Player->Get<CarSteer>();
}

/// He closes in on a car in his lane, and the one beside it is free.
bool TapHint::ShouldHold() const {
  constexpr float FreeRoad = 40;  // m
  return !_control->accelerate && _control->transform.Position().x > 0 &&
         _steer->dist2nearest_r < _steer->safe_distance && _steer->dist2nearest_l > FreeRoad;
}

bool TapHint::ShouldRelease() const {
  constexpr float OtherLane = -0.5f;
  return _control->accelerate && _control->transform.Position().x < OtherLane &&
         _steer->dist2nearest_l < 3 * _steer->safe_distance &&
         _steer->dist2nearest_r > _steer->safe_distance;
}

engine::Routine TapHint::Teach() {
  AllowSlowMotion(false);
  co_await Seconds(3);
  int holds = 0, releases = 0;
  while (holds < tutorsCount || releases < tutorsCount) {
    if (holds < tutorsCount && ShouldHold()) {
      ++holds;
      co_await Tell(true);
    } else if (releases < tutorsCount && ShouldRelease()) {
      ++releases;
      co_await Tell(false);
    }
    co_await engine::NextFrame();
  }
  object.Destroy();
}

/// Until he does it.
engine::Routine TapHint::Tell(bool toHold) {
  text->Say(toHold ? "HOLD TO OVERTAKE" : "RELEASE TO RETURN");
  if (toHold)
    hand.Play("Tap");
  else
    hand.Play("Release");
  co_await Until([this, toHold] { return _control->accelerate == toHold; });
  co_await Seconds(0.25);
  hand.Play("Hide");
  co_await ShortPause();
}

/// Shorter when the next car is already there.
engine::Routine TapHint::ShortPause() {
  constexpr double Pause = 1;   // s
  constexpr float Sooner = 10;  // m
  const double start = Time::Now();
  co_await Until([this, start] {
    return Time::Now() - start > Pause ||
           (_control->accelerate && _steer->dist2nearest_l < _steer->safe_distance + Sooner);
  });
}

// --- nitro

void NitroHint::Constructor(IGameFactory& factory, IGameService& game, engine::Texts& texts) {
  _game = &game;
  _texts = &texts;
  FollowLifeOf(factory);
}

bool NitroHint::IsCharged() const {
  constexpr float Charged = 0.75f;
  const auto& nitro = nitroView->PlayerNitro;
  return nitro && nitro->NormalizedCount() >= Charged;
}

engine::Routine NitroHint::Teach() {
  constexpr double Patience = 10;  // s
  co_await Seconds(1);
  co_await Until([this] { return !_game->IsKeepLine; });
  AllowSlowMotion(false);
  nitroView->DrawInstant();
  co_await Seconds(2.5);
  co_await DoubleTap();
  if (!_wasShown) {
    const double start = Time::Now();
    co_await Until([this, start] { return IsCharged() || Time::Now() - start > Patience; });
    co_await DoubleTap();
  }
  AllowSlowMotion(true);
}

engine::Routine NitroHint::DoubleTap() {
  if (!IsCharged()) co_return;
  _wasShown = true;
  text->text =
      _texts->Has("nitro_tuuorial") ? _texts->Get("nitro_tuuorial") : "DOUBLE TAP TO USE NITRO";
  hand.Play("Tap");
  co_await Until([this] { return nitroView->PlayerNitro->IsActive(); });
  co_await Seconds(0.25);
  hand.Play("Hide");
}

}  // namespace game
