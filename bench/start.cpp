// Measures how long the program takes to start, until the first level is chosen. It runs without a
// window. The limits are 0.5 s and 150 MB.
#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include "app/game.h"
#include "core/game_state_machine.h"
#include "core/states.h"

namespace {

struct AnyLevel : game::IPayloadedState<int> {
  void Enter(int) override {}
};

void Start(benchmark::State& state) {
  for (auto _ : state) {
    app::Game game({});
    game.services.Get<game::GameStateFactory>()
        .Substitute<game::GameStates::LoadTapTutorial, AnyLevel>();
    game.Start();
    if (!game.services.Get<game::GameStateMachine>().IsIn<game::GameStates::LoadTapTutorial>())
      state.SkipWithError("the game did not load a level");
  }
  rusage usage{};
  getrusage(RUSAGE_SELF, &usage);
  state.counters["MB"] = static_cast<double>(usage.ru_maxrss) / 1024;
}
BENCHMARK(Start)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
