#include "hud/race_hints.h"

#include "bike/car_control.h"
#include "bike/moto_death.h"
#include "content/game_factory.h"
#include "effects/slow_motion.h"
#include "engine/sdk/texts.h"
#include "race/game_service.h"

namespace game {

using engine::Seconds, engine::Time, engine::Until;

void RaceHint::FollowLifeOf(IGameFactory& factory) {
  if (factory.Player) factory.Player->Get<MotoDeath>()->Died.Add(this, &RaceHint::Hide);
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
  text->text = "HOLD TO RIDE";
  hand.Play("Hold");
  co_await Until([this] { return !_control || _control->accelerate; });
  co_await Seconds(1);
  text->text = "SWIPE TO CHANGE LANE";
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

// --- nitro

void NitroHint::Constructor(IGameFactory& factory, IGameService& game, engine::Texts& texts) {
  _game = &game;
  _texts = &texts;
  FollowLifeOf(factory);
  if (factory.Player) _slowMotion = factory.Player->Get<SlowMotion>();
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

void NitroHint::AllowSlowMotion(bool isAllowed) {
  if (_slowMotion) _slowMotion->SetEnabled(isAllowed);
}

}  // namespace game
