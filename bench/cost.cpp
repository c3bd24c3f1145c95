// What a second of the game costs without its picture, on every kind of road and in both games.
//
//   build/bench_cost              ms of processor a simulated second, the least of three rides
//   build/bench_cost same         a sum over where every body was in every frame: if it stays the
//                                 same, a change has left all these races as they were
#include <fmt/core.h>

#include <cstring>
#include <ctime>

#include "../tests/flow/whole_game.h"
#include "classic/levels/job_manager.h"
#include "classic/loading/game_loader.h"
#include "engine/physics/rigid_body.h"

using namespace engine;

namespace {

struct Ride {
  const char* name;
  std::optional<int> level;               // of the live game
  std::optional<classic::GameType> mode;  // of the classic one
};
constexpr Ride Rides[] = {{"coast", 3, {}},
                          {"city", 20, {}},
                          {"desert", 14, {}},
                          {"pier", 49, {}},
                          {"classic race", {}, classic::GameType::Race},
                          {"heist", {}, classic::GameType::Heist}};
constexpr int RideSeconds = 60;

double ProcessorSeconds() {
  return double(std::clock()) / CLOCKS_PER_SEC;
}

/// Mixes the bits of a value into a sum.
uint64_t Mix(uint64_t sum, const auto& value) {
  unsigned char bytes[sizeof(value)];
  std::memcpy(bytes, &value, sizeof(value));
  for (const unsigned char byte : bytes) sum = (sum ^ byte) * 1099511628211u;
  return sum;
}

uint64_t MixBodies(uint64_t sum, const World& world) {
  for (const auto& body : world.FindAll<RigidBody>()) {
    sum = Mix(sum, body->transform.Position());
    sum = Mix(sum, body->transform.Rotation());
  }
  return sum;
}

/// Calls `frame` after each one; the answer is what the ride took, s.
template <class Function>
double Go(const Ride& ride, Function frame) {
  random::Seed(3);
  game::WholeGame game(
      {.level = ride.level, .hasPilot = true, .scene = ride.mode ? "ClassicSplash" : ""});
  if (ride.mode) {
    // A newcomer rides before he sees the menu.
    const auto isInMenu = [&] { return game.game.world.ActiveScene().name == "ClassicMenu"; };
    if (!game.RunUntil(isInMenu, 600)) throw std::runtime_error("there is no way to the menu");
    auto& loader = game.Get<classic::GameLoader>();
    loader.customProgress = 3;
    loader.Play(*ride.mode);
  }
  game.Run(10);  // everything is there, and the race has begun
  const double before = ProcessorSeconds();
  for (int i = 0; i < RideSeconds * 60; ++i) {
    game.Frame();
    frame(game);
  }
  return ProcessorSeconds() - before;
}

}  // namespace

int main(int count, char** words) {
  const bool asksIfSame = count > 1 && std::string_view(words[1]) == "same";
  for (const Ride& ride : Rides) {
    if (asksIfSame) {
      uint64_t sum = 14695981039346656037u;
      Go(ride, [&](game::WholeGame& game) { sum = MixBodies(sum, game.game.world); });
      fmt::print("{:<14}{:016x}\n", ride.name, sum);
      continue;
    }
    double least = 1e9;
    for (int i = 0; i < 3; ++i) least = std::min(least, Go(ride, [](game::WholeGame&) {}));
    fmt::print("{:<14}{:5.2f} ms\n", ride.name, least / RideSeconds * 1000);
  }
}
