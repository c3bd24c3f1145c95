// Measures how strong each frequency is in a short piece of sound, with a Fourier transform.
#pragma once
#include <span>

namespace engine {

/// Writes the strength of each frequency band to `steps`. There must be twice as many `samples` as
/// `steps`, and their number must be a power of two. A sine at full volume gives 1 in its band.
void SpectrumOf(std::span<const float> samples, std::span<float> steps);

}  // namespace engine
