// Measures how hard it is to escape the police in the classic game. Rides a level many times with
// the first bike.
//
//   build/tool_chases [LEVEL [RIDES [careful|slow [FIRST]]]]       levels count from 1
//   build/tool_chases heist                                        the first stage of a heist
//
// The columns:
// chased   seconds with a police bike behind the player
// beside   seconds with a police bike behind the player and within 8 m
// touches  collisions between the player and police bikes
// arrest   highest value of the arrest bar
#include "../tests/flow/whole_game.h"
#include "bike/odometer.h"
#include "classic/police/arrest.h"
#include "classic/police/police_mind.h"
#include "classic/run/run.h"
#include "engine/physics/physics.h"

namespace {

using classic::Run;

struct Touches : engine::Component, engine::TouchListener {
  Run* run = nullptr;
  int count = 0;
  void OnCollisionEnter(const engine::Collision& collision) override {
    count += std::ranges::count(run->police, engine::Ref(collision.object)) > 0;
  }
};

struct Sums {
  double chased = 0, beside = 0, arrest = 0;
  int touches = 0, falls = 0;
};

/// Rides a level of the campaign, or a heist if `level` is 0.
bool Ride(int level, uint64_t seed, app::Pilot::Manner manner, Sums& sums) {
  engine::random::Seed(seed);
  game::WholeGame game({.hasPilot = true,
                        .scene = level > 0 ? "ClassicSplash/Normal" : "ClassicSplash/Heist",
                        .settings = [level](engine::SettingsStore& settings) {
                          settings.SetInt("LaunchCount", 3);
                          settings.SetInt("Progress", level - 1);
                        }});
  game.pilot->manner = manner;
  auto& run = game.Get<Run>();
  int falls = 0;
  game.Get<game::Race>().Crashed.Add(&run,
                                     [&](const auto& bike) { falls += bike == game.race.player; });
  if (!game.RunUntilIn<game::LevelStates::RaceLoop>(60)) throw std::runtime_error("no start");
  const game::Odometr& way = *game.race.player->Get<game::Odometr>();
  auto& touches = game.race.player->Add<Touches>();
  touches.run = &run;
  // Each ride starts a little later than the last one. The cars always drive in the same way, so
  // the ride meets them in other places.
  constexpr double StartDelay = 0.15;  // how much later each ride starts, s
  for (double wait = StartDelay * static_cast<double>(seed); wait > 0;
       wait -= engine::Time::RealDelta())
    game.game.world.Frame(false);
  Sums own;
  for (double left = 240; left > 0 && !run.IsOver(); left -= engine::Time::RealDelta()) {
    game.Frame();
    const float at = game.race.player->transform.Position().z;
    bool isChased = false, isBeside = false;
    for (const auto& bike : run.police) {
      const auto mind = bike ? bike->Get<classic::PoliceMind>() : nullptr;
      if (!mind || !mind->Chases()) continue;
      isChased = true;
      isBeside |= std::abs(bike->transform.Position().z - at) < 8;
    }
    own.chased += isChased ? engine::Time::RealDelta() : 0;
    own.beside += isBeside ? engine::Time::RealDelta() : 0;
    if (const auto arrest = game.race.player->Get<classic::Arrest>())
      own.arrest = std::max(own.arrest, static_cast<double>(arrest->Progress()));
  }
  const bool isWon = run.IsWon();
  fmt::print("{:4}  {:<11} {:6.0f} m {:7.1f} {:7.1f} {:8} {:6} {:7.0f}%\n", seed,
             run.result ? engine::NameOf(*run.result) : "endless", way.Distance, own.chased,
             own.beside, touches.count, falls, own.arrest * 100);
  sums.chased += own.chased;
  sums.beside += own.beside;
  sums.arrest += own.arrest;
  sums.touches += touches.count;
  sums.falls += falls;
  return isWon;
}

}  // namespace

int main(int count, char** arguments) {
  // Shows each line at once, even if the output goes to a file.
  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  const auto number = [&](int index, int otherwise) {
    return count > index ? std::atoi(arguments[index]) : otherwise;
  };
  // The word "heist" counts as level 0.
  const int level = number(1, 8), rides = number(2, 20), first = number(4, 1);
  const bool isSlow = count > 3 && std::string_view(arguments[3]) == "slow";
  const auto manner = isSlow ? app::Pilot::Manner::Slow : app::Pilot::Manner::Careful;
  fmt::print("seed  result      ridden    chased  beside  touches  falls  arrest\n");
  Sums sums;
  int won = 0;
  for (int i = 0; i < rides; ++i)
    won += Ride(level, static_cast<uint64_t>(first + i), manner, sums);
  const double share = 1. / rides;
  fmt::print(
      "won {} of {}; on average {:.1f} s chased, {:.1f} s beside, {:.1f} touches, {:.1f} "
      "falls, {:.0f}% of an arrest\n",
      won, rides, sums.chased * share, sums.beside * share, sums.touches * share,
      sums.falls * share, sums.arrest * share * 100);
}
