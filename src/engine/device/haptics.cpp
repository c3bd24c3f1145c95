#include "engine/device/haptics.h"

#include <algorithm>

#include "engine/math.h"

namespace engine {

void Haptics::Play(Haptic kind) {
  if (kind == Haptic::None) return;
  const Feel& feel = _feels[static_cast<int>(kind)];
  Continuous(static_cast<float>(feel.amplitude) / 255, feel.sharpness, feel.seconds);
}

void Haptics::Continuous(float intensity, float sharpness, float seconds) {
  // A gamepad has two motors. The heavy motor feels dull, so sharper vibrations use less of it.
  if (_rumble && !isQuiet)
    _rumble(Clamp01(intensity) * (1 - Clamp01(sharpness)), Clamp01(intensity), seconds);
}

void Haptics::Stop() {
  if (_rumble) _rumble(0, 0, 0);
}

void Haptics::SetAmplitude(Haptic impact, int amplitude) {
  if (impact != Haptic::None)
    _feels[static_cast<int>(impact)].amplitude = std::clamp(amplitude, 0, 255);
}

}  // namespace engine
