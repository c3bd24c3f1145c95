/*
 * Turns amounts into fills, widths and texts. BarSlider and UIProgressBar move toward their value
 * over time, while the other widgets draw it at once. The bar and the percentage get their share
 * of a target from ShareOf(), which keeps it from 0 to 1.
 */
#include "ui/progress_renderers.h"

#include <fmt/format.h>

#include <cmath>

namespace game {

using engine::Time;

namespace {
/// A target of nothing is reached.
float ShareOf(float current, float target) {
  return target > 0 ? engine::Clamp01(current / target) : 1;
}
}  // namespace

void BarSlider::Display(float value) {
  constexpr float Parts = 13;
  // Rounds to the nearest thirteenth: 0.6 * 13 = 7.8 becomes 8 / 13, about 0.615. Values below
  // half a part show as empty.
  _newValue = std::nearbyint(value * Parts) / Parts;
  object.SetActive(true);
  if (nameOfBar == "HpBar") Begin();
}

void BarSlider::OnEnabled() {
  Begin();
  HP_fill->fill = _newValue;
  HP_fill->color = colors[0];
}

void BarSlider::Begin() {
  // A running routine is not restarted. Its loop reads _newValue in each step, so it turns to the
  // new value by itself.
  if (!_sinking.IsRunning()) _sinking = Sink();
}

engine::Routine BarSlider::Sink() {
  constexpr float Speed = 3.5f, Near = 0.025f;  // shares a second; of the way left
  constexpr float Half = 0.6f, NearlyEmpty = 0.3f;
  if (_newValue == 1) {
    HP_fill->fill = 1;
  } else if (animation) {
    animation.Play("HpBar_Dmg");
  }
  // The trail keeps the old fill while the bar sinks away from it. A full bar has no trail.
  dmgHP_fill->fill = _newValue == 1 ? 0 : HP_fill->fill;
  // Each step covers only a part of the way left, so the loop stops when near and the exact value
  // is set after it.
  while (std::abs(HP_fill->fill - _newValue) > Near) {
    float& fill = HP_fill->fill;
    fill = engine::Lerp(fill, _newValue, Time::PhysicsStep * Speed);
    HP_fill->color = colors[fill < NearlyEmpty ? 2 : fill <= Half ? 1 : 0];
    co_await engine::NextPhysicsStep();
  }
  HP_fill->fill = _newValue;
  dmgHP_fill->fill = 0;
}

void UIProgressBar::OnUpdate() {
  constexpr float Inset = 4;  // units
  // With a background 400 wide, a goal of 0.5 aims at a width of 196.
  const float width = engine::Lerp(filler->Width(), goal_value * _maximumSize - Inset,
                                   Time::Delta() * progress_bar_speed);
  filler->SetWidth(std::min(width, _maximumSize - Inset));
}

void ProgressBarRect::Show(float share) {
  constexpr float Sliver = 35;  // units; what is narrower looks broken
  progressRect->SetSize({main->Width() * share, main->Height()});
  progressRect->object.SetActive(progressRect->Width() > Sliver);
}

void ProgressBarRect::Show(float current, float target) {
  Show(ShareOf(current, target));
}

void ProgressRendererPercent::Show(float current, float target) {
  progress->text = fmt::format("{:.7g}%", ShareOf(current, target) * 100);
}

void ProgressRendererText::Show(int current, int target) {
  progress->text = fmt::format("{}/{}", std::min(current, target), target);
}

void ProgressRendererText::Show(float current, float target) {
  // Rounds down, so that 9.97 of 10 reads "9.9/10" and not as already reached.
  const auto tenths = [](float value) { return std::floor(value * 10) / 10; };
  progress->text = fmt::format("{:.7g}/{:.7g}", tenths(std::min(current, target)), tenths(target));
}

}  // namespace game
