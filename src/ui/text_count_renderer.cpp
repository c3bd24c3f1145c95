/*
 * Animates a number toward its target, either in steps that shrink on the way or evenly over a
 * given time. Each OnValueChanged() that starts a count stops the running one first, so that two
 * routines do not write _count in turns. A new count goes on from the number reached so far.
 */
#include "ui/text_count_renderer.h"

#include "sound/sound_effect_service.h"
#include "ui/fly_currency_particle.h"

namespace game {

using engine::Time;

int NextCount(int value, int target, std::span<const CountStep> steps) {
  const int missing = std::abs(target - value);
  // The first step whose limit is exceeded wins, which is why the order matters. From 0 to 12 in
  // CountInSteps(), 12 > 10 adds 5, then 7 > 0 adds 1 each time. The minimum prevents
  // overshooting.
  for (const auto& [above, step] : steps)
    if (missing > above) return value + (target > value ? 1 : -1) * std::min(step, missing);
  return target;
}

void TextCountRenderer::OnValueChanged(int newValue) {
  if (!object.IsActive()) return;
  _counting.Stop();  // leaves the coin sound on, because the count continues
  _counting = CountInSteps(newValue);
}

void TextCountRenderer::OnValueChanged(int newValue, float seconds) {
  _counting.Stop();  // leaves the coin sound on, because the count continues
  _counting = CountEvenly(newValue, seconds);
}

void TextCountRenderer::ForceChangeCount(int newValue) {
  _count = newValue;
  Draw();
  SetRinging(false);
}

engine::Routine TextCountRenderer::CountInSteps(int target) {
  static constexpr CountStep Steps[]{{10'000, 5000}, {4000, 1000}, {1500, 500}, {500, 100},
                                     {150, 50},      {50, 10},     {10, 5},     {0, 1}};
  constexpr int StepsPerIcon = 6;
  SetRinging(true);
  engine::Rhythm steps(speed);
  for (int step = 1; _count != target; ++step) {
    _count = NextCount(_count, target, Steps);
    co_await steps.Next();
    Draw();
    // Only counting down to 0 sends out icons, one at steps 6, 12, 18 and so on.
    if (target == 0 && particleGenerator && step % StepsPerIcon == 0)
      particleGenerator->GenerateParticle(1);
  }
  SetRinging(false);
}

engine::Routine TextCountRenderer::CountEvenly(int target, float seconds) {
  SetRinging(true);
  const int start = _count;
  for (float left = seconds; left > 0;) {
    co_await engine::NextFrame();
    left -= Time::Delta();
    // Computed from the start value and the time left, so rounding errors do not add up. The clamp
    // makes the last share exactly 1, which gives the target.
    const float share = 1 - engine::Clamp01(left / seconds);
    _count = start + engine::RoundToInt(share * static_cast<float>(target - start));
    Draw();
  }
  SetRinging(false);
}

void TextCountRenderer::SetRinging(bool isOn) {
  // A count that replaces another finds this already on, so the sound and the animation are not
  // started again.
  if (isOn == _isRinging) return;
  _isRinging = isOn;
  if (hasSound) _sounds->LoopCoins(isOn);
  if (animator) animator.SetBool("Add", isOn);
}

void TextCountRenderer::Draw() {
  text->text = prefix + std::to_string(_count);
}

}  // namespace game
