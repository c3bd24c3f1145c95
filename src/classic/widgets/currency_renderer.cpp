/*
 * Writes a number at once or lets a routine count towards it. Show stops the old count before it
 * starts another, and SetRinging keeps the coin loop in step with the counting.
 */
#include "classic/widgets/currency_renderer.h"

#include <fmt/format.h>

#include <utility>

#include "sound/ui_sound.h"
#include "ui/text_count_renderer.h"

namespace classic {

void CurrencyRenderer::Show(int amount, int oldValue) {
  _counting.Stop();
  // AtOnce is -1, so that value cannot serve as a real starting number. A hidden component gets
  // its final number directly.
  const bool counts = oldValue != AtOnce && oldValue != amount && Component::IsActive();
  SetRinging(counts);
  if (!counts) return Write(amount);
  _counting = Animate(oldValue, amount);
}

engine::Routine CurrencyRenderer::Animate(int start, int target) {
  constexpr game::CountStep Steps[]{{20000, 10000}, {5000, 2500}, {750, 500}, {250, 100},
                                    {70, 50},       {20, 10},     {5, 5},     {0, 1}};
  constexpr int LastJump = 2;  // the number jumps to its new value if it is closer than this
  co_await engine::RealSeconds(0.1);
  engine::Rhythm steps(1 / 30., true);
  for (int value = game::NextCount(start, target, Steps); std::abs(target - value) >= LastJump;
       value = game::NextCount(value, target, Steps)) {
    Write(value);
    co_await steps.Next();
  }
  // The sound ends one frame before the final number appears.
  SetRinging(false);
  co_await engine::NextFrame();
  Write(target);
}

void CurrencyRenderer::Write(int value) {
  _shown = value;
  currencyText->text = TextOf(value);
}

void CurrencyRenderer::SetRinging(bool isOn) {
  // Calls the sound only on a change, so repeated requests neither restart nor stop the loop
  // twice.
  if (isOn != std::exchange(_isRinging, isOn)) _sound->GetCoinLoop(isOn);
}

std::string GetK(int amount, const engine::Texts& texts) {
  if (amount <= 1000) return std::to_string(amount);
  // 1050 gives 1 and 50 / 10 = 5, padded to "05", so the text is "1.05K" and not "1.5K".
  return texts.Get("{0}.{1}", amount / 1000, fmt::format("{:02}", amount % 1000 / 10)) + "K";
}
std::string MinutesAndSeconds(int seconds) {
  return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
}

}  // namespace classic
