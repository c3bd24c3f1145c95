/*
 * Draws the nitro charge as a bar and flies rewards into it. OnUpdate() moves the shown fill
 * toward the real charge, then derives the colour, the full state and the visibility. A reward
 * first shows the bar, then flies to it and adds its nitro on arrival, so the bar starts to rise
 * when the token lands.
 */
#include "ui/nitro_view.h"

#include "ui/kit/style.h"

namespace ui {

using engine::Time;

void NitroView::Initialize(engine::Ref<bike::Nitro> nitro) {
  PlayerNitro = nitro;
  nitro->NitroAdded.Add(this, &NitroView::Pulse);
  DrawInstant();
}

void NitroView::OnEnabled() {
  animator.SetBool("Hidden", !_isShown);
}

void NitroView::OnDestroyed() {
  if (PlayerNitro) PlayerNitro->NitroAdded.RemoveAll(this);
}

void NitroView::DrawInstant() {
  _shownFill = PlayerNitro ? PlayerNitro->NormalizedCount() : 0;
}

void NitroView::OnUpdate() {
  if (!PlayerNitro) return;
  constexpr float Rise = 0.25f, Fall = 1.25f;  // a second
  constexpr float Full = 0.99f, Empty = 0.05f;
  constexpr double ShownAtLeast = 3;  // s
  const float fill = PlayerNitro->NormalizedCount();
  // Rising is faster over a larger gap: from 0.2 to 0.6 the speed is 0.25 * (1 + 0.2) = 0.3 a
  // second.
  const float speed =
      fill > _shownFill ? Rise * (1 + engine::Clamp01((fill - _shownFill) * 0.5f)) : Fall;
  _shownFill = engine::MoveTowards(_shownFill, fill, speed * Time::Delta());
  charge->fill = _shownFill;
  const float least = PlayerNitro->NormalizedCountToStart();
  startMark->place.position.y = least * charge->Height();
  charge->color = PlayerNitro->IsActive() || _shownFill >= least ? Accent : Inactive;
  if (_shownFill != Full) ShowFull(_shownFill > Full);
  // Hiding depends on the real fill, not the shown one. The minimum time keeps an empty bar
  // visible while a reward is on its way.
  if (_isShown && fill < Empty && Time::Now() - _shownSince >= ShownAtLeast) SetShown(false);
  if (!_isShown && fill > Empty) ShowNitroBar();
}

void NitroView::ShowNitroBar() {
  // Set before the check below, so each call restarts the minimum time even if the bar is already
  // visible.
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
  icon->color = isFull ? Accent : White;
  animator.SetBool("Full", isFull);
}

void NitroView::Pulse() {
  if (_isShown && _shownFill < 0.975f) animator.Play("Add");
}

void NitroRewardFlyObject::Init(engine::Ref<NitroView> view, float nitroValue) {
  _view = view;
  _nitroValue = nitroValue;
  // Shown in tenths of the charge unit: 0.3 becomes "+3".
  text->text = "+" + std::to_string(engine::RoundToInt(nitroValue * 10));
}

engine::Routine NitroRewardFlyObject::Fly() {
  constexpr float Speed = 1400, Gain = 2600;  // units/s, and more each second
  constexpr float Swing = 160;                // units to the side, half way
  if (!_view) co_return;
  _view->ShowNitroBar();
  const engine::Vector2 from = token->ScreenPosition();
  float speed = Speed, way = 0;
  for (;;) {
    // The view or its target can disappear during a wait, so both are checked again in each frame.
    if (!_view || !_view->target) break;
    const engine::Vector2 to = _view->target->ScreenPosition();
    // At least 1, so that the division below never divides by 0.
    const float length = std::max(glm::length(to - from), 1.f);
    way += speed * Time::Delta();
    speed += Gain * Time::Delta();
    const float share = way / length;
    if (share >= 1) break;
    // The sine is 0 at the start, 1 half way and 0 at the end, so the arc meets both points.
    const engine::Vector2 aside{0, Swing * std::sin(share * engine::Pi)};
    token->SetScreenPosition(engine::Lerp(from, to, share) + aside);
    co_await engine::NextFrame();
  }
  // Also reached when only the target is gone; the nitro is still added then.
  if (_view && _view->PlayerNitro) _view->PlayerNitro->Add(_nitroValue);
  object.Destroy();
}

}  // namespace ui
