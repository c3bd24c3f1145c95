// Plays races, one after the other, and says what came of them:
//
//   build/tool_races [COUNT [SEED [LEVEL [buys]]]]
//
// Who "buys" rides well each time, and spends what he earns: then it says level by level what he
// had and what he got for it.
//
// It ends with an error if anything went wrong; see tests/flow/many_races.h.
#include <sys/resource.h>
#include <unistd.h>

#include <fstream>

#include "../tests/flow/many_races.h"

namespace {

/// MB in use now.
double Memory() {
  long pages = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> pages >> resident;
  return static_cast<double>(resident * sysconf(_SC_PAGESIZE)) / (1 << 20);
}

}  // namespace

int main(int count, char** arguments) {
  std::setvbuf(stdout, nullptr, _IOLBF, 0);  // seen at once, also in a file
  const auto number = [&](int index, int otherwise) {
    return count > index ? std::atoi(arguments[index]) : otherwise;
  };
  constexpr int Step = 50, ManyTries = 10;
  const int races = number(1, 500);
  game::ManyRaces game(number(2, 1), number(3, 0));
  game.isBuyer = count > 4;
  fmt::print("races  completed  lost  crashes  pauses  hours  MB\n");
  for (int done = 0; done < races; done += Step) {
    const auto& result = game.Ride(std::min(Step, races - done));
    fmt::print("{:5}  {:9}  {:4}  {:7}  {:6}  {:5.2f}  {:.1f}\n", result.races, result.wins,
               result.losses, result.crashes, result.pauses, result.seconds / 3600, Memory());
    if (result.trouble.empty()) continue;
    fmt::print("{}", result.trouble);
    return 1;
  }
  fmt::print("\nlevels that took more than {} races:\n", ManyTries);
  for (const auto& [level, tries] : game.Ride(0).levels)
    if (tries.first > ManyTries * std::max(tries.second, 1))
      fmt::print("  {:3}  {} races, completed {} times\n", level, tries.first, tries.second);
  if (game.isBuyer) fmt::print("\nLEVEL  coins  bought\n");
  for (const auto& [level, purse] : game.Ride(0).purses)
    fmt::print("{:5}  {:5} {}\n", level + 1, purse.coins, purse.bought);
}
