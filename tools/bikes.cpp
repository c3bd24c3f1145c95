// Says what bikes and bought steps do to the ride: the way that a careful rider makes in the 25 s
// after GO, club by club and level by level. Each ride is an ordinary race with its cars and
// rivals.
//
//   build/tool_bikes [RIDES [FIRST [LAST]]]     the bikes from FIRST to LAST, in this order
//
// bars     the three that the garage shows, added up, as it is bought
// way      as it is bought, m
// half     with half its steps, m
// full     with all of them, m
// gain     of all of them, %
// speed, power, nitro    what the first step of it brings, %
// crashes  for each ride, of all these
#include "../tests/flow/whole_game.h"
#include "garage/club_service.h"
#include "garage/garage_service.h"
#include "garage/upgrade_service.h"

namespace {

using game::items::Upgrades;

constexpr int Levels[] = {5, 8, 13};
constexpr double Watched = 25;  // s

struct Rides {
  double way = 0;
  int crashes = 0, count = 0;
};

void Ride(game::MotoTypeId moto, Upgrades steps, int level, int seed, Rides& rides) {
  engine::random::Seed(static_cast<uint64_t>(seed));
  game::WholeGame game({.level = level, .hasPilot = true, .player = [&](game::PlayerData& player) {
                          player.Moto = game::CarsProgressData::StartingWith(moto);
                          player.Moto.Bought.front().Upgrades = steps;
                        }});
  if (!game.RunUntilIn<game::LevelStates::RaceLoop>(60)) return;
  const auto place = [&] { return game.factory.Player->transform.Position().z; };
  const float start = place();
  bool wasDead = false;
  for (double left = Watched; left > 0; left -= engine::Time::FrameLength) {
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
  const int rides = number(1, 24), first = number(2, 0), last = number(3, 1000);
  game::WholeGame shop;
  shop.RunUntil([&] { return shop.Get<game::IPersistenceProgressService>().IsLoaded(); });
  auto& clubs = shop.Get<game::IClubService>();
  auto& upgrades = shop.Get<game::IUpgradeService>();
  std::map<int, game::MotoTypeId> bikes;
  for (const game::MotoTypeId moto : shop.Get<game::IGarageService>().AllMotoIds())
    if (const int serial = clubs.GetGlobalSerial(moto); serial >= 0) bikes[serial] = moto;

  fmt::print(
      "place  bike                 bars   way  half  full  gain  speed  power  nitro  crashes\n");
  for (const auto& [serial, moto] : bikes) {
    if (serial < first || serial > last) continue;
    int bars = 0;
    std::array<int, 3> given{}, most{};
    for (size_t i = 0; i < most.size(); ++i) {
      const auto& upgrade = upgrades.Of(static_cast<game::Characteristic>(i));
      given[i] = upgrade.Brings(moto) - upgrade.Base(moto);
      most[i] = upgrade.Limit(moto) - upgrade.Base(moto);
      bars += upgrade.Brings(moto);
    }
    int crashes = 0, ridden = 0;
    const auto wayWith = [&](int speed, int power, int nitro) {
      Rides all;
      for (int ride = 0; ride < rides; ++ride)
        Ride(moto, {given[0] + speed, given[1] + power, given[2] + nitro},
             Levels[static_cast<size_t>(ride) % std::size(Levels)], 1 + ride, all);
      crashes += all.crashes;
      ridden += all.count;
      return all.way / std::max(1, all.count);
    };
    const std::array<int, 3> left{most[0] - given[0], most[1] - given[1], most[2] - given[2]};
    const double bare = wayWith(0, 0, 0), half = wayWith(left[0] / 2, left[1] / 2, left[2] / 2),
                 full = wayWith(left[0], left[1], left[2]);
    const auto gain = [&](double way) { return 100 * (way / bare - 1); };
    const double speed = gain(wayWith(1, 0, 0)), power = gain(wayWith(0, 1, 0)),
                 nitro = gain(wayWith(0, 0, 1));
    fmt::print(
        "{:5}  {:20} {:4}  {:4.0f}  {:4.0f}  {:4.0f}  {:4.1f}  {:5.1f}  {:5.1f}  {:5.1f}  "
        "{:7.2f}\n",
        serial, engine::NameOf(moto), bars, bare, half, full, gain(full), speed, power, nitro,
        static_cast<double>(crashes) / std::max(1, ridden));
    std::fflush(stdout);
  }
}
