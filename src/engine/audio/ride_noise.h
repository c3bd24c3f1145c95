// Computes the noise of riding fast: the wind at the player's helmet, and the tyres.
#pragma once
#include <span>

#include "engine/audio/filters.h"

namespace engine {

class RideNoise {
 public:
  float speed = 0;  // m/s

  /// Adds the noise to the given samples. At 105 m/s, the wind has a loudness of -25 LUFS and the
  /// tyres of -33 LUFS.
  void Add(std::span<float> samples);

 private:
  filters::Noise _noise{77};
  filters::Band _gusts, _whistle, _tyres{800, 1};
  filters::LowPass _soft{1400};
  float _speed = 0;
  float _windLevel = 0, _tyreLevel = 0;
};

}  // namespace engine
