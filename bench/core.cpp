// Measures how long a frame takes in an empty game. This is the engine's own work. Each case has a
// limit. Run it while no other program is busy.
#include <benchmark/benchmark.h>

#include "engine/scene/scene.h"

namespace {

using namespace engine;

struct Idle : Component {};
struct Busy : Component {
  int frames = 0;
  void OnUpdate() override { ++frames; }
};
struct Sleeper : Component {
  Routine Sleep() {
    for (;;) co_await Seconds(1000);
  }
};

/// 4000 components, of which 2000 have an update, and 500 waiting routines. Limit: 100 us.
void FrameOf4000Components(benchmark::State& state) {
  World world;
  SceneObject& root = world.Create("Root");
  for (int i = 0; i < 1000; ++i) {
    SceneObject& object = root.Child("Object");
    object.Add<Idle>();
    object.Add<Busy>();
    object.Add<Busy>();
    auto& sleeper = object.Add<Sleeper>();
    if (i % 2 == 0) sleeper.Sleep();
  }
  world.Frame();
  for (auto _ : state) world.Frame();
}
BENCHMARK(FrameOf4000Components)->Unit(benchmark::kMicrosecond);

void BirthAndDeathOfAnObject(benchmark::State& state) {
  World world;
  for (auto _ : state) {
    for (int i = 0; i < 100; ++i) {
      SceneObject& object = world.Create("Object");
      object.Add<Busy>();
      object.Add<Idle>();
      object.Destroy();
    }
    world.Frame();
  }
  state.SetItemsProcessed(state.iterations() * 100);
}
BENCHMARK(BirthAndDeathOfAnObject)->Unit(benchmark::kMicrosecond);

void StartAndStopARoutine(benchmark::State& state) {
  World world;
  auto& sleeper = world.Create("Object").Add<Sleeper>();
  for (auto _ : state) sleeper.Sleep().Stop();
}
BENCHMARK(StartAndStopARoutine);

}  // namespace

BENCHMARK_MAIN();
