#include "engine/audio/spectrum.h"

#include <bit>
#include <complex>
#include <vector>

#include <fmt/core.h>

#include "engine/math.h"

namespace engine {

namespace {

/// Tables that all Fourier transforms of one length share.
struct Plan {
  std::vector<size_t> places;  // order in which the samples are read
  std::vector<float> window;   // factors that fade the samples at both ends (Hann window)
  std::vector<std::complex<float>> turns;  // rotation factors, in the order of their use

  explicit Plan(size_t count) {
    const int bits = std::countr_zero(count);
    for (size_t i = 0; i < count; ++i) {
      size_t mirrored = 0;
      for (int bit = 0; bit < bits; ++bit) mirrored |= ((i >> bit) & 1) << (bits - 1 - bit);
      places.push_back(mirrored);
      window.push_back(0.5f - 0.5f * std::cos(2 * Pi * i / count));
    }
    for (size_t half = 1; half < count; half *= 2)
      for (size_t k = 0; k < half; ++k) turns.push_back(std::polar(1.f, -Pi * k / half));
  }
};

const Plan& PlanFor(size_t count) {
  thread_local Plan plan(count);
  if (plan.window.size() != count) plan = Plan(count);
  return plan;
}

}  // namespace

void SpectrumOf(std::span<const float> samples, std::span<float> steps) {
  const size_t count = samples.size();
  if (!std::has_single_bit(count) || steps.size() * 2 != count)
    throw std::invalid_argument(
        fmt::format("a spectrum has a power of two of steps, not {}", steps.size()));

  const Plan& plan = PlanFor(count);
  std::vector<std::complex<float>> waves(count);
  for (size_t i = 0; i < count; ++i) waves[plan.places[i]] = samples[i] * plan.window[i];
  auto next = plan.turns.begin();
  for (size_t half = 1; half < count; half *= 2) {
    for (size_t k = 0; k < half; ++k) {
      const auto turn = *next++;
      for (size_t i = k; i < count; i += 2 * half) {
        const auto odd = turn * waves[i + half];
        waves[i + half] = waves[i] - odd;
        waves[i] += odd;
      }
    }
  }
  for (size_t i = 0; i < steps.size(); ++i) steps[i] = 4 * std::abs(waves[i]) / count;
}

}  // namespace engine
