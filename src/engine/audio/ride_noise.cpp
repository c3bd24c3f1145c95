#include "engine/audio/ride_noise.h"

#include <algorithm>

namespace engine {
namespace {
constexpr float FullSpeed = 105;  // speed at which wind and tyres have full volume, m/s
constexpr float WindGain = 0.39f, TyreGain = 0.154f;
}  // namespace

void RideNoise::Add(std::span<float> samples) {
  while (!samples.empty()) {
    const auto part = samples.first(std::min<size_t>(filters::ControlPeriod, samples.size()));
    samples = samples.subspan(part.size());

    // Follows the bike's speed slowly. Otherwise the sound would break off when a crash suddenly
    // stops the bike.
    constexpr float FollowRate = 0.02f;
    _speed += (std::max(speed, 0.f) - _speed) * FollowRate;
    _gusts.Tune(180 + 3.2f * _speed, 0.5f);
    _whistle.Tune(420 + 6 * _speed, 1.2f);
    const float share = _speed / FullSpeed;
    const float windStep = (WindGain * std::pow(share, 1.6f) - _windLevel) / part.size();
    const float tyreStep = (TyreGain * std::pow(share, 1.2f) - _tyreLevel) / part.size();

    for (float& out : part) {
      const float noise = _noise();
      _windLevel += windStep;
      _tyreLevel += tyreStep;
      out += _windLevel * (_soft(_gusts(noise)) + 0.35f * _whistle(noise)) +
             _tyreLevel * _tyres(_noise());
    }
  }
}

}  // namespace engine
