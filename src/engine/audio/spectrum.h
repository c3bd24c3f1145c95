// Which pitches a short piece of sound is made of.
#pragma once
#include <span>

namespace engine {

/// `samples` are twice as many as `steps`, a power of two. A full sine gives 1 in its step.
void SpectrumOf(std::span<const float> samples, std::span<float> steps);

}  // namespace engine
