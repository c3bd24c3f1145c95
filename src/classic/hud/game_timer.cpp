#include "classic/hud/game_timer.h"

#include <fmt/format.h>

namespace classic {

using engine::Lerp, engine::Time;

void UIGameTimer::SetTime(float time, bool alive) {
  struct Look {
    engine::Color color;
    float scale, pulse;  // `pulse`: how fast the clock pulses, rad/s
  };
  constexpr float Medium = 10, Low = 5;  // time left at which the clock changes its look, s
  const Look look = time < Low                    ? Look{low, 1.23f, 25}
                    : time < Medium && time > Low ? Look{medium, 1.1f, 10}
                                                  : Look{normal, 1, 0};
  const int seconds = static_cast<int>(std::max(time, 0.f));
  timer->text = fmt::format("{}:{:02}", seconds / 60, seconds % 60);

  constexpr float EffectLength = 0.5f, EffectScale = 1.25f;
  const float since = static_cast<float>(Time::Now() - _lastAddTime);
  const float back = engine::Clamp01(since / EffectLength);
  timer->color = Lerp(added, look.color, back);
  timer->scale = Lerp(EffectScale, look.scale, back);
  timer->alpha = alive && look.pulse > 0
                     ? 0.65f + 0.35f * std::sin(static_cast<float>(Time::Now()) * look.pulse)
                     : 1;
}

void UIGameTimer::AddTime() {
  _lastAddTime = Time::Now();
}

}  // namespace classic
