// Small filters that shape the sounds of engines, wind and tyres. Each filter takes one sample and
// returns the filtered sample.
#pragma once
#include <cmath>
#include <cstdint>

#include "engine/audio/audio_stream.h"
#include "engine/math.h"

namespace engine::filters {

inline constexpr float SampleLength = 1.f / AudioStream::SampleRate;  // s
inline constexpr int ControlPeriod = 32;  // samples between two updates of the filters

/// Low-pass filter: reduces tones above a frequency.
struct LowPass {
  float factor = 1;
  float value = 0;

  LowPass() = default;
  explicit LowPass(float frequency) { Tune(frequency); }
  void Tune(float frequency) { factor = 1 - std::exp(-2 * Pi * frequency * SampleLength); }
  float operator()(float in) { return value += factor * (in - value); }
};

/// Band-pass filter: keeps the tones around one frequency. With a higher quality, the band is
/// narrower.
struct Band {
  Band() = default;
  Band(float frequency, float quality) { Tune(frequency, quality); }
  void Tune(float frequency, float quality) {
    const float turn = 2 * Pi * frequency * SampleLength;
    const float width = std::sin(turn) / (2 * quality);
    _in = width / (1 + width);
    _back1 = -2 * std::cos(turn) / (1 + width);
    _back2 = (1 - width) / (1 + width);
  }
  float operator()(float in) {
    const float out = _in * in + _memory1;
    _memory1 = _memory2 - _back1 * out;
    _memory2 = -_in * in - _back2 * out;
    return out;
  }

 private:
  float _in = 0, _back1 = 0, _back2 = 0;
  float _memory1 = 0, _memory2 = 0;
};

/// White noise, from -1 to 1.
struct Noise {
  uint32_t state = 1;

  float operator()() {
    state = state * 1664525u + 1013904223u;
    return static_cast<int32_t>(state) * (1 / 2147483648.f);
  }
};

/// Returns the sine of an angle in turns, exact to a thousandth. The error is not audible: its
/// overtones are 60 dB quieter than the tone.
inline float SineOfTurns(float turns) {
  turns -= std::floor(turns + 0.5f);
  const float rough = turns * (8 - 16 * std::abs(turns));
  return rough * (0.775f + 0.225f * std::abs(rough));
}

}  // namespace engine::filters
