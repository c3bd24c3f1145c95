// Measures how far each bike gets in the first 25 s of a race, with and without upgrades. Use it to
// balance bikes.
//
//   build/tool_bikes                         on an empty road: exact results in seconds
//   build/tool_bikes RIDES [FIRST [LAST]]    in ordinary races with cars and rivals. FIRST and
//                                            LAST choose bikes by their number in the output.
//
// The columns:
// bars     sum of the three bars that the garage shows for the new bike
// way      distance without upgrades, m
// half     distance with half of the upgrades, rounded up, m
// full     distance with all upgrades, m
// gain     distance added by all upgrades, %
// speed, power, nitro    distance added by the first upgrade of each kind, %
// crashes  average number of crashes in a ride
#include "../tests/flow/whole_game.h"
#include "../tests/ride/free_ride.h"
#include "garage/club_service.h"
#include "garage/garage_service.h"
#include "garage/upgrade_service.h"

namespace {

using game::items::Upgrades;

/// Levels with all kinds of roads: one-way and two-way, with much and with little traffic.
constexpr int Levels[] = {5, 8, 10, 13, 16, 19, 21, 24, 26, 31, 35, 45};
constexpr double MeasuredTime = 25;  // how long each ride is measured, s

struct Rides {
  double way = 0;
  int crashes = 0, count = 0;
};

void Ride(game::MotoTypeId moto, Upgrades steps, int level, int seed, Rides& rides) {
  engine::random::Seed(static_cast<uint64_t>(seed));
  // Makes the level longer. Otherwise the best bikes would reach the finish within 25 s.
  const auto lengthen = [](game::ScriptableAccident& road) { road.LevelLength += 1800; };
  game::WholeGame game({.level = level,
                        .hasPilot = true,
                        .change = lengthen,
                        .player = [&](game::PlayerData& player) {
                          player.Moto = game::CarsProgressData::StartingWith(moto);
                          player.Moto.Bought.front().Upgrades = steps;
                        }});
  if (!game.RunUntilIn<game::LevelStates::RaceLoop>(60)) return;
  const auto place = [&] { return game.race.player->transform.Position().z; };
  const float start = place();
  bool wasDead = false;
  for (double left = MeasuredTime; left > 0; left -= engine::Time::RealDelta()) {
    game.Frame();
    const bool isDead = game.levelMachine.IsIn<game::LevelStates::Death>();
    rides.crashes += isDead && !wasDead;
    wasDead = isDead;
  }
  rides.way += place() - start;
  ++rides.count;
}

}  // namespace

int main(int count, char** arguments) {
  const auto number = [&](int index, int otherwise) {
    return count > index ? std::atoi(arguments[index]) : otherwise;
  };
  const int rides = number(1, 0), first = number(2, 0), last = number(3, 1000);
  game::WholeGame shop;
  shop.RunUntil([&] { return shop.Get<game::PersistenceProgressService>().IsLoaded(); });
  auto& clubs = shop.Get<game::ClubService>();
  auto& upgrades = shop.Get<game::UpgradeService>();
  std::map<int, game::MotoTypeId> bikes;
  for (const game::MotoTypeId moto : shop.Get<game::GarageService>().AllMotoIds())
    if (const int serial = clubs.GetGlobalSerial(moto); serial >= 0) bikes[serial] = moto;

  fmt::print(
      "place  bike                 bars   way  half  full  gain  speed  power  nitro  crashes\n");
  for (const auto& [serial, moto] : bikes) {
    if (serial < first || serial > last) continue;
    int bars = 0, steps = 0;
    std::array<int, 3> given{}, left{}, some{};
    for (size_t i = 0; i < left.size(); ++i) {
      const auto& upgrade = upgrades.Of(static_cast<game::Characteristic>(i));
      given[i] = upgrade.ValueWhenOwned(moto) - upgrade.Base(moto);
      left[i] = upgrade.Limit(moto) - upgrade.ValueWhenOwned(moto);
      bars += upgrade.ValueWhenOwned(moto);
      steps += left[i];
    }
    for (size_t i = 0, more = static_cast<size_t>(steps + 1) / 2; more > 0; i = (i + 1) % 3)
      if (some[i] < left[i]) ++some[i], --more;
    Rides all;
    const auto wayWith = [&](std::array<int, 3> bought) -> double {
      const Upgrades on{given[0] + bought[0], given[1] + bought[1], given[2] + bought[2]};
      if (rides == 0) return ride::FreeWay(moto, on);
      Rides these;
      for (int ride = 0; ride < rides; ++ride)
        Ride(moto, on, Levels[static_cast<size_t>(ride) % std::size(Levels)], 1 + ride, these);
      all.crashes += these.crashes;
      all.count += these.count;
      return these.way / std::max(1, these.count);
    };
    const double bare = wayWith({}), half = wayWith(some), full = wayWith(left);
    const auto gain = [&](double way) { return 100 * (way / bare - 1); };
    const double speed = gain(wayWith({1, 0, 0})), power = gain(wayWith({0, 1, 0})),
                 nitro = gain(wayWith({0, 0, 1}));
    fmt::print(
        "{:5}  {:20} {:4}  {:4.0f}  {:4.0f}  {:4.0f}  {:4.1f}  {:5.2f}  {:5.2f}  {:5.2f}  "
        "{:7.2f}\n",
        serial, engine::NameOf(moto), bars, bare, half, full, gain(full), speed, power, nitro,
        static_cast<double>(all.crashes) / std::max(1, all.count));
    std::fflush(stdout);
  }
}
