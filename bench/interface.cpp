// Measures how much processor time the interface needs in each frame: for animations, layout and
// drawing.
#include <benchmark/benchmark.h>

#include "app/game.h"
#include "engine/device/input.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "ui/kit/kit.h"

using namespace engine;

static void RaceHud(benchmark::State& state) {
  Input input;
  app::Game game{{}};  // only provides the services; the game does not run
  game.services.AddInstance(input);
  game.services.Get<game::PersistenceProgressService>().SetPlayer(
      std::make_unique<game::PlayerData>());
  game.catalogue.Load("GameHud").Result<Template>()->Create(game.world);
  Interface& interface = game.world.System<Interface>();
  for (auto _ : state) {
    game.world.Frame();
    benchmark::DoNotOptimize(interface.Paint(720).corners.data());
  }
  state.counters["triangles"] = static_cast<double>(interface.Paint(720).indices.size() / 3);
}
BENCHMARK(RaceHud);

/// Draws 3000 rectangles. Most of them are letters.
static void FullOfText(benchmark::State& state) {
  World world;
  world.Create("Text", [](SceneObject& object) {
    Rectangle& screen = Screen(object);
    for (int i = 0; i < 100; ++i) {
      const float y = 25.f * static_cast<float>(i);
      screen.Write("LEVEL 25 OVERTAKE 1240", {0, y, 1440, 100},
                   {.size = 60, .outline = 4 * float(i % 2)});
      screen.Draw(game::Icon::Coin, {0, y, 50, 50});
    }
  });
  Interface& interface = world.System<Interface>();
  for (auto _ : state) {
    world.Frame();
    benchmark::DoNotOptimize(interface.Paint(720).corners.data());
  }
  state.counters["quads"] = static_cast<double>(interface.Paint(720).indices.size() / 6);
}
BENCHMARK(FullOfText);

BENCHMARK_MAIN();
