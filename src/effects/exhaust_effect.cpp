#include "effects/exhaust_effect.h"

#include "bike/car_control.h"
#include "effects/car_sound.h"

namespace game {

using engine::looks;

engine::Routine ExhaustEffect::Watch() {
  for (;;) {
    const bool isOpen = control->accelerate;
    for (const auto& puffs : smoke) {
      puffs->emits = isOpen;
      if (isOpen) puffs->Play(false);
    }
    if (isOpen) {
      _isReady = true;
      _accumulated =
          std::min(_accumulated + pfx_update_period * popping_accumulation_rate, mostPops);
    } else if (_isReady && !_pops.IsRunning()) {
      _isReady = false;
      // After a crash, the bike does not pop.
      if (!popping.empty() && !control->IsDead()) _pops = Pop();
    }
    co_await engine::Seconds(pfx_update_period);
  }
}

/// Lets the exhaust pop, quickly at first and then more slowly, until the throttle opens again.
engine::Routine ExhaustEffect::Pop() {
  const int count = engine::RoundToInt(_accumulated);
  // The more pops follow each other, the quieter each one is. Otherwise a long series would be too
  // loud.
  const float share = 1 / std::sqrt(std::max(1.f, static_cast<float>(count) / 2));
  for (int left = count; left >= 1 && !_isReady; --left) {
    for (const auto& flame : popping) flame->Play(false);
    if (sound) sound->ExhaustPop(looks::Range(1.5f, 2.f) * share, looks::Range(0.7f, 1.f));
    const float pause = looks::Range(0.5f, 1.f) / _accumulated / static_cast<float>(left);
    co_await engine::Seconds(std::pow(pause, 0.7f));
  }
  _accumulated = popping_delay_offset;
}

}  // namespace game
