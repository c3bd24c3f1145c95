// Checks that the program does not use more and more memory. Plays both games for hours without
// drawing, and prints the memory in use. In menus, it presses random buttons.
//
//   bench_memory                 25,000 s of each game
//   bench_memory --seconds 3000
#include <fmt/core.h>

#include <fstream>

#include "../tests/flow/whole_game.h"
#include "options.h"

namespace {

double Megabytes() {
  long all = 0, present = 0;  // number of memory pages
  std::ifstream("/proc/self/statm") >> all >> present;
  constexpr double Page = 4096, Megabyte = 1 << 20;
  return static_cast<double>(present) * Page / Megabyte;
}

void Play(const char* name, const std::string& scene, float seconds) {
  constexpr int Looks = 10;
  engine::random::Seed(3);
  game::WholeGame game({.hasPilot = true, .scene = scene, .hasLobby = true});
  game.pilot->manner = app::Pilot::Manner::Curious;
  fmt::print("{:<14}", name);
  for (int i = 0; i < Looks; ++i) {
    game.Run(seconds / Looks);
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
