// Rides along whole roads with random touches, and prints everything that goes wrong.
//
//   bench_wild_ride --seeds 50                  rides 50 roads, one after another
//   bench_wild_ride --crashes 200 --rest 6.1    crashes 200 times; each rider lies there for 6.1 s
//   bench_wild_ride --level 20 --seed 7         repeats one ride
#include <fmt/core.h>

#include <map>

#include "../tests/ride/whole_road.h"

int main(int count, char** words) {
  std::map<std::string, float> options{
      {"--seeds", 1}, {"--seed", 1}, {"--level", -1}, {"--crashes", 0}, {"--rest", 0}};
  for (int i = 1; i + 1 < count; i += 2) options[words[i]] = std::stof(words[i + 1]);
  const int crashes = int(options["--crashes"]);
  constexpr int Levels = 60;
  int faults = 0, met = 0, rides = 0;
  for (int seed = int(options["--seed"]);; ++seed) {
    const int level = options["--level"] >= 0 ? int(options["--level"]) : (seed * 7) % Levels;
    ride::WholeRoad road(level, uint64_t(seed), options["--rest"]);
    const std::string fault = road.Ride(crashes > 0 ? crashes - met : 1'000'000);
    fmt::print(
        "seed {:3} level {:2}: {:5.0f} m in {:4.0f} s, x {:5.1f} to {:3.1f}, {:5.1f} m/s, "
        "{:3} crashes; rival {:3}, {:4.0f} m away {}\n",
        seed, level, road.distance, road.frames / 60., road.leftmost, road.rightmost, road.topSpeed,
        road.crashes, road.rivalCrashes, road.farthestRival, fault);
    faults += !fault.empty();
    met += road.revives;
    ++rides;
    if (crashes > 0 ? met >= crashes || faults > 5 : rides >= int(options["--seeds"])) break;
  }
  fmt::print("{} rides, {} crashes, {} faults\n", rides, met, faults);
  return faults > 0;
}
