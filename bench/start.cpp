// Measures the program's start without a window, up to the moment when the game asks for a level.
// It should take at most 0.5 s and 150 MB.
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
