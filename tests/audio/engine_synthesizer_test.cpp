/*
 * Renders engine sound into memory and judges it by numbers instead of by ear. Some tests compare
 * the strength of the tones in the spectrum, others the crank speed that the synthesizer reaches.
 * Each builds its own synthesizer, sets the controls and then adds samples, since the engine only
 * moves on while it makes sound.
 */
#include "engine/audio/engine_synthesizer.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/audio/spectrum.h"

namespace engine {
namespace {

/// Runs an engine at full throttle until its sound is steady. Returns the loudness of each of its
/// tones, dB, from the lowest to the highest.
std::vector<float> EngineLines(EngineFamily family) {
  EngineSynthesizer engine(CharacterOf(family));
  engine.controls.rpm = 6000;
  std::vector<float> samples(1 << 17);
  engine.Add(samples);
  // Add() mixes into what is there, so the sound of the run-up must be cleared before the measured
  // pass.
  std::ranges::fill(samples, 0.f);
  engine.Add(samples);
  std::vector<float> steps(samples.size() / 2);
  SpectrumOf(samples, steps);
  std::vector<float> lines;
  for (int line = 1; line <= 12; ++line) {
    // The tones lie at multiples of half the crank's turns per second. At 6000 rpm the first is at
    // 50 Hz, and 50 * 131072 / 48000 = 136.5 gives step 137.
    const auto middle = std::lround(line * engine.CrankRpm() / 120 * samples.size() / 48000);
    // Looks at nine steps, because a tone can fall a little beside its computed place.
    const auto strongest = std::max_element(&steps[middle - 4], &steps[middle + 5]);
    lines.push_back(20 * std::log10(*strongest));
  }
  return lines;
}

TEST(Engines, of_each_family_sound_different_because_of_their_firing_order) {
  const auto strongest = [](const std::vector<float>& lines) {
    // Lines count from 1, indexes from 0.
    return std::max_element(lines.begin(), lines.end()) - lines.begin() + 1;
  };
  const auto vTwin = EngineLines(EngineFamily::VTwin);
  EXPECT_LT(vTwin[7], std::min(vTwin[6], vTwin[8]) - 8) << "315 degrees leave a hole at the eighth";

  const auto twin = EngineLines(EngineFamily::Twin);
  for (size_t odd = 0; odd < twin.size(); odd += 2)
    EXPECT_LT(twin[odd], *std::ranges::max_element(twin) - 20) << "line " << odd + 1;

  for (const auto family : {EngineFamily::Four, EngineFamily::FlatFour})
    EXPECT_EQ(strongest(EngineLines(family)) % 4, 0);

  const auto single = EngineLines(EngineFamily::Single);
  EXPECT_GT(*std::ranges::min_element(single), *std::ranges::max_element(single) - 22);
}

TEST(Engines, of_better_bikes_sound_higher) {
  const auto top = [](float pitch) {
    EngineSynthesizer engine(CharacterOf(EngineFamily::Twin));
    engine.controls = {.rpm = EngineSynthesizer::TopRpm, .pitch = pitch, .speed = 90};
    std::vector<float> samples(48000);
    engine.Add(samples);
    return engine.CrankRpm();
  };
  EXPECT_NEAR(top(1.1f) / top(1), 1.1f, 0.01f);
}

TEST(Engines, lower_their_note_slowly_after_nitro_but_at_once_in_a_gear_shift) {
  const auto crankAfterFall = [](bool isShifting) {
    EngineSynthesizer engine(CharacterOf(EngineFamily::Four));
    std::vector<float> samples(48000);
    engine.controls.rpm = 8500;
    engine.Add(samples);
    engine.controls.rpm = 2500;
    engine.controls.isShifting = isShifting;
    // 14400 samples, which is 0.3 s after the throttle closes.
    engine.Add(std::span(samples).first(48000 * 3 / 10));
    return engine.CrankRpm() / CharacterOf(EngineFamily::Four).red;
  };
  EXPECT_GT(crankAfterFall(false), 0.6f);
  EXPECT_LT(crankAfterFall(true), 0.35f);
}

}  // namespace
}  // namespace engine
