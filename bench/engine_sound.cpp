// Measures how much processor time the engine sounds of a race need: four bikes, including the
// wind. The result is a share of one core.
#include <benchmark/benchmark.h>

#include "engine/audio/engine_synthesizer.h"
#include "engine/audio/ride_noise.h"

using namespace engine;

static void FourBikes(benchmark::State& state) {
  std::vector<EngineSynthesizer> bikes;
  for (auto family :
       {EngineFamily::Four, EngineFamily::VTwin, EngineFamily::Single, EngineFamily::Electric}) {
    bikes.emplace_back(CharacterOf(family));
    bikes.back().controls.rpm = 9000;
  }
  RideNoise ride;
  ride.speed = 90;
  std::vector<float> block(480);
  for (auto _ : state) {
    std::ranges::fill(block, 0.f);
    for (auto& bike : bikes) bike.Add(block);
    ride.Add(block);
    benchmark::DoNotOptimize(block.data());
  }
  const double seconds = double(state.iterations()) * block.size() / AudioStream::SampleRate;
  state.counters["of_a_core"] =
      benchmark::Counter(seconds, benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
}
BENCHMARK(FourBikes);

BENCHMARK_MAIN();
