/*
 * Display only stores the new lengths; OnUpdate then moves the main bar there, while the preview
 * jumps at once to the sum of both shares.
 */
#include "classic/menu/spects_bar.h"

#include <stdexcept>

namespace classic {

void SpectsBar::Display(float value, float progress, int steps) {
  constexpr float Rounding = 0.001f;
  // The tolerance lets a sum such as 1.0005 pass, which float rounding can produce.
  if (value + progress > 1 + Rounding)
    throw std::out_of_range("a bar cannot show more than all of it");
  _value = value;
  _progress = progress;
  mainBar->count = preview->count = steps;
}

void SpectsBar::OnUpdate() {
  constexpr float Speed = 0.8f;    // how fast the bar grows or shrinks, bar lengths per second
  constexpr float PulseSpeed = 4;  // rad/s
  // A change of 0.4 takes half a second.
  mainBar->fill = engine::MoveTowards(mainBar->fill, _value, Speed * engine::Time::RealDelta());
  preview->fill = _value + _progress;
  preview->color.a =
      0.6f + 0.25f * std::sin(static_cast<float>(engine::Time::RealNow()) * PulseSpeed);
}

}  // namespace classic
