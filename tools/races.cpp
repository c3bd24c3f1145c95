// Plays many races and prints the results:
//
//   build/tool_races [COUNT [SEED [LEVEL]]]
//       The player presses any button, and rides well in every second race.
//   build/tool_races shopper [COUNT [SEED [LEVEL]]]
//       The player rides well and buys anything between races.
//   build/tool_races buys [CAREERS [SEED [RACES]]]
//       Several new players ride 80 races each, or RACES. They ride well and buy the best upgrades.
//       Prints wins, speed, money and purchases for each level.
//   build/tool_races saves [CAREERS [SEED [RACES]]]
//       As "buys", but the players keep their first bike.
//   build/tool_races clumsy [CAREERS [SEED [LEVEL]]]
//       Prints how many tries a clumsy rider needs for each of the levels 1 to 10, or for LEVEL
//       (counted from 0).
//   build/tool_races revives [COUNT [SEED [LEVEL]]]
//       Revives the player in front of oncoming cars and counts crashes within the next 4 s. More
//       than one in twenty is an error.
//
// Ends with an error if anything went wrong. See tests/flow/many_races.h.
#include <sys/resource.h>
#include <unistd.h>

#include <fstream>

#include "../tests/flow/first_levels.h"
#include "../tests/flow/many_races.h"
#include "../tests/flow/safe_returns.h"

namespace {

/// Returns how much memory the program uses, MB.
double Memory() {
  long pages = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> pages >> resident;
  return static_cast<double>(resident * sysconf(_SC_PAGESIZE)) / (1 << 20);
}

int RideMany(int races, int seed, int level, game::ManyRaces::Plan plan) {
  constexpr int Step = 50, ManyTries = 10;
  game::ManyRaces game(seed, level, plan);
  fmt::print("races  completed  lost  crashes  pauses  bought  spent  hours  MB\n");
  for (int done = 0; done < races; done += Step) {
    const auto& result = game.Ride(std::min(Step, races - done));
    fmt::print("{:5}  {:9}  {:4}  {:7}  {:6}  {:6}  {:5}  {:5.2f}  {:.1f}\n", result.races,
               result.wins, result.losses, result.crashes, result.pauses, result.purchases,
               result.spent, result.seconds / 3600, Memory());
    if (result.trouble.empty()) continue;
    fmt::print("{}", result.trouble);
    return 1;
  }
  fmt::print("\nlevels that took more than {} races:\n", ManyTries);
  for (const auto& [number, ridden] : game.Ride(0).levels)
    if (ridden.races > ManyTries * std::max(ridden.passed, 1))
      fmt::print("  {:3}  {} races, completed {} times\n", number, ridden.races, ridden.passed);
  return 0;
}

/// Returns the longest series of levels in which the player bought nothing. Ignores levels that
/// repeat after the last one.
int LongestWait(const std::map<int, game::ManyRaces::Level>& levels, int shipped) {
  int waits = 0, longest = 0;
  for (const auto& [number, level] : levels) {
    if (number >= shipped) return std::max(longest, waits);
    if (level.purchases > 0)
      longest = std::max(longest, std::exchange(waits, 0));
    else if (longest > 0 || level.coins > 0)
      ++waits;
  }
  return longest;
}

/// Plays several careers and prints the averages. A career begins with a new player.
int RideCareers(int careers, int seed, int races, game::ManyRaces::Plan plan) {
  std::map<int, game::ManyRaces::Level> all;
  std::map<int, int> seen;  // for each level, the number of careers that reached it
  // The key is the longest series of levels in which a player bought nothing, and the value is the
  // number of careers with such a series.
  std::map<int, int> waits;
  for (int career = 0; career < careers; ++career) {
    game::ManyRaces game(seed + career, 0, plan);
    const auto& result = game.Ride(races);
    if (!result.trouble.empty()) {
      fmt::print("career {}: {}", seed + career, result.trouble);
      return 1;
    }
    ++waits[LongestWait(result.levels, game.ShippedLevels())];
    for (const auto& [number, level] : result.levels) {
      auto& sum = all[number];
      ++seen[number];
      sum.races += level.races;
      sum.passed += level.passed;
      sum.won += level.won;
      sum.endedMission += level.endedMission;
      sum.topSpeed = std::max(sum.topSpeed, level.topSpeed);
      sum.seconds += level.seconds;
      sum.fast += level.fast;
      sum.coins += level.coins;
      sum.purchases += level.purchases;
      if (career == 0) sum.bought = level.bought;
    }
  }
  const auto percent = [](auto part, auto whole) {
    return 100 * static_cast<double>(part) / std::max(1., static_cast<double>(whole));
  };
  fmt::print(
      "LEVEL  races  won    %  top m/s  above {} %  missions %  coins  steps and bikes bought, "
      "and which in the first career\n",
      game::ManyRaces::Fast);
  for (const auto& [number, level] : all)
    fmt::print("{:5}  {:5}  {:3}  {:3.0f}  {:7.1f}  {:11.0f}  {:10.0f}  {:5}  {:.1f}{}\n",
               number + 1, level.races, level.won, percent(level.won, level.races), level.topSpeed,
               percent(level.fast, level.seconds), percent(level.endedMission, level.races),
               level.coins / seen[number], double(level.purchases) / seen[number], level.bought);
  if (plan == game::ManyRaces::Plan::Buys)
    for (const auto& [longest, count] : waits)
      fmt::print("at most {} levels in a row without a purchase: {} careers\n", longest, count);
  return 0;
}

int RideFirstLevels(int careers, int seed, int only) {
  constexpr int FirstLevels = 10, MostTries = 4;
  int tooHard = 0;
  fmt::print("LEVEL  tries  crashes  won  seconds, all on average\n");
  for (int level = std::max(only, 0); level < (only < 0 ? FirstLevels : only + 1); ++level) {
    int tries = 0, crashes = 0, won = 0, most = 0;
    double seconds = 0;
    for (int i = 0; i < careers; ++i) {
      const auto result = game::PassLevel(level, seed + i, 2 * MostTries);
      tries += result.tries;
      crashes += result.crashes;
      won += result.isWon;
      most = std::max(most, result.tries);
      seconds += result.seconds;
    }
    const auto each = [&](auto sum) { return double(sum) / careers; };
    fmt::print("{:5}  {:5.2f}  {:7.2f}  {:3.2f}  {:7.0f}  most tries {}{}\n", level + 1,
               each(tries), each(crashes), each(won), each(seconds), most,
               most > MostTries ? ": too hard" : "");
    tooHard += most > MostTries;
  }
  return tooHard > 0;
}

int ReviveMany(int count, int seed, int only) {
  std::vector<int> levels{4, 6, 9, 11, 14};
  if (only >= 0) levels = {only};
  const int each = std::max(1, count / int(levels.size()));
  using enum app::Pilot::Manner;
  int faults = 0;
  fmt::print("LEVEL  rider    revives  crashed within 4 s  put back in the oncoming lane\n");
  for (const int level : levels)
    for (const auto& [name, manner] :
         {std::pair{"careful", Careful}, std::pair{"clumsy", Clumsy}}) {
      const auto result = game::ReviveOften(level, seed, each, manner);
      fmt::print("{:5}  {:7}  {:7}  {:18}  {:28}\n", level + 1, name, result.revives,
                 result.crashes, result.inOncomingLane);
      faults += result.crashes * 20 > result.revives;
    }
  return faults > 0;
}

}  // namespace

int main(int count, char** arguments) {
  // Shows each line at once, even if the output goes to a file.
  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  const std::string kind = count > 1 ? arguments[1] : "";
  const bool isNamed = !kind.empty() && std::isalpha(static_cast<unsigned char>(kind[0]));
  const auto number = [&](int index, int otherwise) {
    index += isNamed;
    return count > index ? std::atoi(arguments[index]) : otherwise;
  };
  if (kind == "clumsy") return RideFirstLevels(number(1, 4), number(2, 1), number(3, -1));
  if (kind == "revives") return ReviveMany(number(1, 200), number(2, 1), number(3, -1));
  using enum game::ManyRaces::Plan;
  if (kind == "buys" || kind == "saves")
    return RideCareers(number(1, 1), number(2, 1), number(3, 80), kind == "buys" ? Buys : Saves);
  return RideMany(number(1, isNamed ? 300 : 500), number(2, 1), number(3, 0),
                  kind == "shopper" ? Shops : TriesEverything);
}
