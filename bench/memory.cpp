// Checks that the memory in use does not grow. Plays both games for hours without drawing, and
// presses random buttons in menus. Prints how much memory is in use.
//
//   bench_memory                 25,000 s of each game
//   bench_memory --seconds 3000
#include <fmt/core.h>

#include <fstream>

#include "../tests/flow/whole_game.h"
#include "options.h"

namespace {

double Megabytes() {
  // Numbers of memory pages: `all` are reserved for the program, and `present` are really in use.
  long all = 0, present = 0;
  std::ifstream("/proc/self/statm") >> all >> present;
  constexpr double Page = 4096, Megabyte = 1 << 20;
  return static_cast<double>(present) * Page / Megabyte;
}

void Play(const char* name, const std::string& scene, float seconds) {
  constexpr int Measurements = 10;
  engine::random::Seed(3);
  game::WholeGame game({.hasPilot = true, .scene = scene, .hasLobby = true});
  game.pilot->manner = app::Pilot::Manner::Curious;
  fmt::print("{:<14}", name);
  for (int i = 0; i < Measurements; ++i) {
    game.Run(seconds / Measurements);
    fmt::print("{:6.0f}", Megabytes());
    std::fflush(stdout);
  }
  fmt::print("  MB\n");
}

}  // namespace

int main(int count, char** words) {
  const float seconds = Options(count, words).Number("seconds", 25000);
  Play("live game", "", seconds);
  Play("classic game", "ClassicSplash", seconds);
}
