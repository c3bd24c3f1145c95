/*
 * Eases the shown charge toward the tank's real charge each frame, and opens or hides the bar
 * depending on how much nitro is left. Initialize connects the tank's events, and without a tank
 * OnUpdate does nothing. A reward token opens the bar shortly before it lands, timed to the nitro
 * delay of the reward counter.
 */
#include "hud/nitro_view.h"

#include "money/game_reward_counter.h"
#include "ui/kit/style.h"

namespace game {

using engine::Time;

void NitroView::Initialize(engine::Ref<Nitro> nitro) {
  PlayerNitro = nitro;
  nitro->NitroAdded.Add(this, &NitroView::Pulse);
  nitro->PickableItemGeted.Add(this, &NitroView::ShowNitroBar);
  nitro->UseNitroStarted.Add(this, &NitroView::ShowUse);
  nitro->UseNitroStopped.Add(this, &NitroView::ShowUse);
  DrawInstant();
}

void NitroView::OnEnabled() {
  animator.SetBool("Hidden", !_isShown);
  // ShowFull returns early if nothing changes, so the label's first state must be set here.
  fullLabel->object.SetActive(_isFull);
}

void NitroView::DrawInstant() {
  _shownFill = PlayerNitro ? PlayerNitro->NormalizedCount() : 0;
}

void NitroView::OnUpdate() {
  if (!PlayerNitro) return;
  // How fast the shown charge rises and falls, as a share of the tank per second.
  constexpr float RiseRate = 0.25f, FallRate = 1.25f;
  constexpr float Full = 0.99f, Empty = 0.05f;
  constexpr double ShownAtLeast = 3;  // the nitro bar stays for at least this many seconds
  const float fill = PlayerNitro->NormalizedCount();
  // A wider gap fills faster: from 0.4 to 0.8 the rate starts at 0.25 * 1.2 = 0.3 per second.
  const float speed =
      fill > _shownFill ? RiseRate * (1 + engine::Clamp01((fill - _shownFill) * 0.5f)) : FallRate;
  _shownFill = engine::MoveTowards(_shownFill, fill, speed * Time::Delta());
  charge->fill = _shownFill;
  // While the charge sinks, this follows the shown value, so it never ends below it.
  coming->fill = std::max(fill, _shownFill);
  fillTipMarker->place.position.y = _shownFill * charge->Height();
  const float least = PlayerNitro->NormalizedCountToStart();
  startMark->place.position.y = least * charge->Height();
  const bool isUseful = PlayerNitro->IsActive() || _shownFill >= least;
  charge->color = isUseful ? Accent : Inactive;
  icon->color = isUseful ? Accent : White;
  if (_shownFill != Full) ShowFull(_shownFill > Full);
  if (_isShown && fill < Empty && Time::Now() - _shownSince >= ShownAtLeast) SetShown(false);
  if (!_isShown && fill > Empty) ShowNitroBar();
}

void NitroView::ShowNitroBar() {
  // Restarts the minimum time even if the bar is already visible.
  _shownSince = Time::Now();
  if (_isShown) return;
  DrawInstant();
  SetShown(true);
}

void NitroView::SetShown(bool isShown) {
  _isShown = isShown;
  animator.SetBool("Hidden", !isShown);
}

void NitroView::ShowFull(bool isFull) {
  if (isFull == _isFull) return;
  _isFull = isFull;
  iconAnimator.SetBool("Full", isFull);
  fullLabel->object.SetActive(isFull);
  fillTipMarker->object.SetActive(!isFull);
}

void NitroView::Pulse() {
  if (_isShown && _shownFill < 0.975f) animator.Play("Add");
}

engine::Routine NitroRewardFlyObject::Fly(engine::Ref<NitroView> view) {
  // Fixed before the wait, so a late frame shortens the flight instead of delaying the landing.
  const double arrival = Time::Now() + GameRewardCounter::NitroDelay;
  co_await engine::Seconds(GameRewardCounter::NitroDelay - FlightTime);
  view->ShowNitroBar();
  animator.Play("End");
  const engine::Vector2 from = token->ScreenPosition();
  const float aside = swing * engine::looks::Range(1.f, 1.5f);
  // The token flies to where the nitro bar is now, because the bar may move during the flight.
  while (Time::Now() < arrival) {
    const float share = 1 - static_cast<float>(arrival - Time::Now()) / FlightTime;
    const engine::Vector2 way = view->target->ScreenPosition() - from;
    const engine::Vector2 bend{aside * std::sin(share * engine::Pi), 0};
    // Squaring the share makes the token speed up. At share 0.5 it has covered a quarter of the
    // way and the bend is widest; at both ends the bend is 0.
    token->SetScreenPosition(from + way * share * share + bend);
    co_await engine::NextFrame();
  }
  object.Destroy();
}

}  // namespace game
