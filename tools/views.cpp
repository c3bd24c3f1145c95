// Rides many races and checks that the player never sees a car from inside:
//
//   build/tool_views [RACES [SECONDS [SEED [FIRST_LEVEL]]]]
//
// `met` is the number of frames with a car less than 0.5 m from the camera. `inside` is the number
// of frames in which such a car was still drawn. If there are any, the tool ends with an error.
#include <fmt/core.h>

#include "../tests/flow/whole_game.h"
#include "engine/physics/physics.h"
#include "engine/render/graphics.h"
#include "engine/render/near_surface.h"
#include "road/layers.h"

namespace {

struct Views {
  int pictures = 0, met = 0, inside = 0;
};

Views Ride(int level, int seed, float seconds) {
  constexpr float Near = 0.5f;  // looks for cars that are closer to the camera than this, m
  constexpr auto Vehicles =
      engine::LayerBit(game::Layer::Traffic) | engine::LayerBit(game::Layer::KnockedOutCars);
  engine::random::Seed(static_cast<uint64_t>(seed));
  game::WholeGame game({.level = level, .hasPilot = true});
  Views views;
  if (!game.RunUntilIn<game::LevelStates::RaceLoop>()) return views;
  auto& graphics = game.Get<engine::Graphics>();
  auto& physics = game.Get<engine::Physics>();
  for (float time = 0; time < seconds; time += engine::Time::FrameLength) {
    game.Frame();
    const auto camera = graphics.MainCamera();
    if (!camera || !game.race.player) continue;
    const engine::Vector3 eye = camera->GetView().eye.position;
    ++views.pictures;
    const bool isMet =
        !physics.OverlapBox(eye, engine::Vector3(2 * Near), engine::NoRotation, Vehicles).empty();
    views.met += isMet;
    if (!isMet) continue;
    const auto near = engine::FindNearSurface(game.game.world, eye, Near);
    if (near.distance >= Near) continue;
    if (views.inside++ == 0)
      fmt::print("level {}, seed {}, {:.2f} s: a surface {:.2f} m from the camera, in {}\n", level,
                 seed, time, near.distance, game.levelMachine.ActiveStateName());
  }
  return views;
}

}  // namespace

int main(int count, char** arguments) {
  const auto number = [&](int index, int otherwise) {
    return count > index ? std::atoi(arguments[index]) : otherwise;
  };
  constexpr int Levels = 60;
  const int races = number(1, 200), seed = number(3, 1), first = number(4, 0);
  Views all;
  for (int i = 0; i < races; ++i) {
    const Views views =
        Ride((first + i) % Levels, seed + i / Levels, static_cast<float>(number(2, 36)));
    all.pictures += views.pictures;
    all.met += views.met;
    all.inside += views.inside;
  }
  fmt::print("{} races, {} pictures: met {}, inside {}\n", races, all.pictures, all.met,
             all.inside);
  return all.inside > 0;
}
