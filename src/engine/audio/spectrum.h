// Measures which pitches a short piece of sound contains.
#pragma once
#include <span>

namespace engine {

/// `samples` must be twice as many as `steps`, and a power of two. A sine at full volume gives 1 in
/// its step.
void SpectrumOf(std::span<const float> samples, std::span<float> steps);

}  // namespace engine
