// Measures how close the races are on each level, for three players. Two of them never buy
// anything: one rides carefully, one reacts slowly. The third rides carefully on the best bike that
// is for sale, with all upgrades. Rivals adapt to each player's skill during a career of several
// races.
//
//   build/tool_rivalry [FROM [TO [CAREERS [SEED]]]]
//   build/tool_rivalry starts [FROM [TO [RACES]]]
//       Rides each level after an excellent, a good and a slow start. Prints the player's lead over
//       the best rival 3 s after GO, m, and the races won.
//
// The columns:
// won      races in which no rival finished before the player
// changes  times per race that the player lost the lead or won it back, by at least 2 m
// led      share of the time that the player was in the lead
// near     share of the time with a rival less than 15 m away
// seen     share of the time with a rival on the screen
// sprint   lead changes per race in the last 500 m
// margin   average distance to the best rival when the race is decided, m
// blows    blows by rivals per race
// hits     blows per race that hit the player
// fights   races in which the player was hit
// places   times per race that somebody passed one of the first three
// still    races with fewer than two such changes of place
// leap     largest distance that a rival at least 20 m behind gained in 2 s of the last third, m
// leaps    races with a leap of more than 25 m
#include "../tests/rivals/rivalry.h"
#include "garage/club_service.h"
#include "garage/upgrade_service.h"
#include "money/price_service.h"

namespace {

using Manner = app::Pilot::Manner;

struct Rider {
  const char* name;
  Manner manner;
  bool buysAll = false;
};
constexpr Rider Riders[] = {
    {"careful", Manner::Careful}, {"slow", Manner::Slow}, {"rich", Manner::Careful, true}};

struct Tally {
  int races = 0, won = 0, changes = 0, sprint = 0, places = 0, blows = 0, hits = 0, crashes = 0;
  int leaps = 0, still = 0, fights = 0;
  double led = 0, near = 0, seen = 0, time = 0, margin = 0;
  float leap = 0;
};

/// Returns the best bike that the player can have on this level after winning all earlier races.
game::CarData BestBikeOn(int level) {
  game::WholeGame shop;
  shop.RunUntil([&] { return shop.Get<game::PersistenceProgressService>().IsLoaded(); });
  auto& clubs = shop.Get<game::ClubService>();
  for (int won = 0; won < level; ++won)
    clubs.AddClubPoints(shop.Get<game::PriceService>().ClubPointsForWin(won));
  game::CarData best{.TypeId = shop.Player().Moto.Selected};
  for (int club = 0; clubs.IsClubUnlocked(clubs.GetClub(club).TypeId); ++club) {
    // In each club, the second bike is the dearest one. The third has no price, because players get
    // it for watching videos.
    constexpr size_t Dearest = 1;
    best.TypeId = clubs.GetClub(club).Motos[Dearest];
    if (clubs.GetClub(club).TypeId == game::ClubTypeId::World) break;
  }
  const auto steps = [&](const game::CharacteristicUpgrade& upgrade) {
    return upgrade.Limit(best.TypeId) - upgrade.Base(best.TypeId);
  };
  auto& upgrades = shop.Get<game::UpgradeService>();
  best.Upgrades = {steps(upgrades.Speed()), steps(upgrades.Power()), steps(upgrades.Nitro())};
  return best;
}

void Own(game::PlayerData& player, const game::CarData& bike) {
  player.Moto = game::CarsProgressData::StartingWith(bike.TypeId);
  player.Moto.Bought = {bike};
}

/// Rides one race. `skill` is how well the game thinks that the player rides. The race changes it.
void Race(int level, int seed, const Rider& rider, const game::CarData& best, float& skill,
          Tally& tally) {
  constexpr float MostLeap = 25;  // a rival who gains more than this in 2 s has made a leap, m
  constexpr int FewestPlaces = 2;
  engine::random::Seed(static_cast<uint64_t>(seed));
  game::WholeGame game({.level = level, .hasPilot = true, .player = [&](game::PlayerData& player) {
                          player.Progress.Skill.Value = skill;
                          if (rider.buysAll) Own(player, best);
                        }});
  game.pilot->manner = rider.manner;
  if (!game.RunUntilIn<game::LevelStates::RaceLoop>(60) || game.race.rivals.empty()) return;
  game::Rivalry race(game);
  race.Ride();
  ++tally.races;
  tally.won += race.hasWon;
  tally.changes += race.changes;
  tally.sprint += race.sprint;
  tally.places += race.places;
  tally.blows += race.blows;
  tally.hits += race.hits;
  tally.fights += race.hits > 0;
  tally.crashes += race.crashes;
  tally.led += race.led;
  tally.near += race.near;
  tally.seen += race.seen;
  tally.time += race.time;
  tally.margin += race.lead;
  tally.leap = std::max(tally.leap, race.leap);
  tally.leaps += race.leap > MostLeap;
  tally.still += race.places < FewestPlaces;
  skill = game.Player().Progress.Skill.Value;
}

struct Start {
  game::ZoneType zone;
  const char* name;
};
constexpr Start Starts[] = {{game::ZoneType::ExcellentZone, "excellent"},
                            {game::ZoneType::GoodZone, "good"},
                            {game::ZoneType::Empty, "slow"}};

/// Rides each level after each kind of start, on the first bike and on the best one for sale.
void CompareStarts(int from, int to, int races) {
  fmt::print("level  rider  start      lead after 3 s  won of {}\n", races);
  for (int level = from; level <= to; ++level) {
    const game::CarData best = BestBikeOn(level);
    for (const bool isRich : {false, true})
      for (const Start& start : Starts) {
        float lead = 0;
        int won = 0;
        for (int seed = 1; seed <= races; ++seed) {
          engine::random::Seed(static_cast<uint64_t>(seed));
          game::WholeGame game(
              {.level = level, .hasPilot = true, .player = [&](game::PlayerData& player) {
                 if (isRich) Own(player, best);
               }});
          if (!game::BeginRace(game, start.zone) || game.race.rivals.empty()) continue;
          game::Rivalry race(game);
          game.Run(3);
          lead += race.Lead();
          race.Ride();
          won += race.hasWon;
        }
        fmt::print("{:5}  {:5}  {:9}  {:14.1f}  {:3}\n", level, isRich ? "rich" : "poor",
                   start.name, lead / static_cast<float>(races), won);
        std::fflush(stdout);
      }
  }
}

}  // namespace

int main(int count, char** arguments) {
  const auto number = [&](int index, int otherwise) {
    return count > index ? std::atoi(arguments[index]) : otherwise;
  };
  if (count > 1 && std::string_view(arguments[1]) == "starts") {
    CompareStarts(number(2, 4), number(3, 11), number(4, 3));
    return 0;
  }
  const int from = number(1, 3), to = number(2, 20), careers = number(3, 6), seed = number(4, 1);
  std::map<std::pair<int, int>, float> skills;  // the skill of each player in each career
  fmt::print(
      "level  rider    races  won  changes  led  near  seen  sprint  margin  blows  hits  fights  "
      "crashes  s    "
      "skill  places  still  leap  leaps\n");
  for (int level = from; level <= to; ++level) {
    const game::CarData best = BestBikeOn(level);
    for (int rider = 0; rider < static_cast<int>(std::size(Riders)); ++rider) {
      Tally all;
      double skillSum = 0;
      for (int career = 0; career < careers; ++career) {
        float& skill = skills.try_emplace({rider, career}, 0.9f).first->second;
        skillSum += skill;
        Race(level, seed + career, Riders[rider], best, skill, all);
      }
      const double races = std::max(1, all.races), time = std::max(1., all.time);
      fmt::print(
          "{:5}  {:7}  {:5}  {:3}  {:7.1f}  {:3.0f}  {:4.0f}  {:4.0f}  {:6.1f}  {:6.1f}  {:5.1f}  "
          "{:4.1f}  {:6}  {:7.1f}  "
          "{:.0f}  {:.2f}  {:7.1f}  {:5}  {:4.0f}  {:5}\n",
          level, Riders[rider].name, all.races, all.won, all.changes / races, 100 * all.led / time,
          100 * all.near / time, 100 * all.seen / time, all.sprint / races, all.margin / races,
          all.blows / races, all.hits / races, all.fights, all.crashes / races,
          time * engine::Time::RealDelta() / races, skillSum / careers, all.places / races,
          all.still, all.leap, all.leaps);
      std::fflush(stdout);
    }
  }
}
