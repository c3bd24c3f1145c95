// Rides all levels like a careful person and sorts the player's falls:
//
//   build/tool_falls [RACES [FROM [TO [SEED [PROCESSES [FRAMES]]]]]]
//
// FROM and TO are levels as players see them, 1 to 60. FRAMES is how many the game calculates a
// second, usually 60. The bikes are those of five careers in which the player bought upgrades. The
// first run rides these careers and keeps them in out/careers/. Delete that folder to measure with
// new ones.
//
// A fall is unfair if nobody could foresee it:
// moved   the car has moved to the side within the last second, and would have missed the bike
//         otherwise
// closed  the cars that passed the bike at this moment left no gap
//
// All columns but `won` are sums for each race:
// falls      the player's falls
// unfair     falls of both kinds
// changes    cars that changed lanes ahead of the player
// near       near misses
// overtakes  cars that the player overtook
// rivals     falls of rivals
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <deque>
#include <fstream>

#include "../tests/flow/many_races.h"
#include "bike/steer_target_setter.h"
#include "traffic/car_enemy_spawner.h"
#include "traffic/car_line_switcher.h"

namespace {

using game::CarEnemy;

constexpr int Careers = 5, Levels = 60;

struct Tally {
  int races = 0, won = 0, falls = 0, moved = 0, closed = 0;
  int changes = 0, nearMisses = 0, overtakes = 0, rivalFalls = 0;

  void Add(const Tally& other) {
    races += other.races;
    won += other.won;
    falls += other.falls;
    moved += other.moved;
    closed += other.closed;
    changes += other.changes;
    nearMisses += other.nearMisses;
    overtakes += other.overtakes;
    rivalFalls += other.rivalFalls;
  }
  void Print(std::string_view name) const {
    const auto each = [&](int sum) { return double(sum) / std::max(races, 1); };
    fmt::print(
        "{:>5}  {:5}  {:3.0f}  {:5.2f}  {:6.3f}  {:5}  {:6}  {:7.2f}  {:5.1f}  {:9.1f}  {:6.2f}\n",
        name, races, 100 * each(won), each(falls), each(moved + closed), moved, closed,
        each(changes), each(nearMisses), each(overtakes), each(rivalFalls));
  }
};

/// Watches one race and sorts the player's falls.
class RaceWatch {
 public:
  RaceWatch(game::WholeGame& game, Tally& tally) : _game(game), _tally(tally) {
    game::Race& race = game.race;
    const auto count = [&race](int& number) {
      return [&number, &race](game::RaceState::Object bike) { number += bike == race.player; };
    };
    race.NearMissed.Add(this, count(tally.nearMisses));
    race.Overtaken.Add(this, [this](game::RaceState::Object bike, game::RaceState::Object) {
      _tally.overtakes += bike == _game.race.player;
    });
    race.Crashed.Add(this, [this](game::RaceState::Object bike) {
      if (bike == _game.race.player)
        Sort();
      else
        ++_tally.rivalFalls;
    });
  }

  /// Call it after each frame.
  void Note() {
    if (!_game.race.player || !_game.race.traffic) return;
    _player = _game.race.player->transform.Position();
    std::map<const CarEnemy*, Notes> seen;
    for (const auto& car : _game.race.traffic->Get<game::CarEnemySpawner>()->ActiveUnits()) {
      Notes notes = std::move(_cars[&*car]);
      if (notes.generation != car->Generation()) notes = {.generation = car->Generation()};
      notes.xs.push_back(car->CarPosition().x);
      if (static_cast<double>(notes.xs.size()) > RememberedTime * engine::Time::FrameRate())
        notes.xs.pop_front();
      const int changes = car->Get<game::CarLineSwitcher>()->Switches();
      if (car->CarPosition().z > _player.z) _tally.changes += changes - notes.changes;
      notes.changes = changes;
      notes.place = car->CarPosition();
      notes.half = car->CarBody().Size() / 2.f;
      notes.speed = (car->MoveDirection() == game::Direction::Forward ? 1.f : -1.f) * car->Speed();
      seen[&*car] = std::move(notes);
    }
    _cars = std::move(seen);
  }

  double now = 0;
  int level = 0, seed = 0;

 private:
  static constexpr double RememberedTime = 1.2;   // s
  static constexpr float BikeHalfWidth = 0.4f;    // m

  struct Notes {
    int generation = 0, changes = 0;
    std::deque<float> xs;  // x in the last frames, the oldest first
    engine::Vector3 place{0, 0, 0}, half{0, 0, 0};
    float speed = 0;
  };

  void Sort() {
    // A car this close to the middle of the bike was hit, m. If there is none, the bike has hit
    // something else, such as a train.
    constexpr float ReachAside = 0.8f, ReachAlong = 3;
    constexpr float LeastShift = 0.2f;  // m
    ++_tally.falls;
    const Notes* hit = nullptr;
    float nearest = ReachAlong;
    for (const auto& [car, notes] : _cars) {
      const float aside = std::abs(notes.place.x - _player.x) - notes.half.x;
      const float along = std::abs(notes.place.z - _player.z) - notes.half.z;
      if (aside < ReachAside && along < nearest) nearest = along, hit = &notes;
    }
    if (!hit) return;
    const float before = hit->xs.front();
    const bool wouldHaveMissed = std::abs(before - _player.x) > hit->half.x + BikeHalfWidth;
    if (std::abs(before - hit->place.x) > LeastShift && wouldHaveMissed)
      ++_tally.moved, Tell("moved", *hit);
    else if (IsClosed())
      ++_tally.closed, Tell("closed", *hit);
  }

  /// True if the cars that pass the player now leave no gap for the bike.
  bool IsClosed() const {
    constexpr float SameTime = 0.3f;   // s
    constexpr float LeastGap = 0.75f;  // for the middle of the bike, m
    const float speed = _game.race.player->Get<game::CarControl>()->speed;
    const engine::Vector2 borders = _game.race.player->Get<game::SteerTargetSetter>()->clamp;
    std::vector<engine::Vector2> covered{{borders.y, INFINITY}};
    for (const auto& [car, notes] : _cars) {
      const float along = std::max(0.f, std::abs(notes.place.z - _player.z) - notes.half.z);
      const float half = notes.half.x + BikeHalfWidth;
      if (along < SameTime * std::abs(speed - notes.speed))
        covered.emplace_back(notes.place.x - half, notes.place.x + half);
    }
    std::ranges::sort(covered, {}, &engine::Vector2::x);
    float free = borders.x;  // everything to the left of this x was searched
    for (const engine::Vector2& part : covered) {
      if (part.x - free >= LeastGap) return false;
      free = std::max(free, part.y);
    }
    return true;
  }

  void Tell(const char* kind, const Notes& car) const {
    fmt::print(
        "LEVEL {}, seed {}, {:.1f} s, {:.0f} m: {}; the car at x {:.1f} was at {:.1f}, and the "
        "player at {:.1f}\n",
        level, seed, now, _player.z, kind, car.place.x, car.xs.front(), _player.x);
  }

  game::WholeGame& _game;
  Tally& _tally;
  std::map<const CarEnemy*, Notes> _cars;
  engine::Vector3 _player{0, 0, 0};
};

std::filesystem::path CareerFile(int career, int level) {
  return fmt::format("out/careers/{}/{:02}.json", career, level);
}

/// Plays a career and saves the player's data before the first race on each level.
void PlayCareer(int career) {
  game::ManyRaces game(career + 1, 0, game::ManyRaces::Plan::Buys);
  for (int next = 0; next < Levels;) {
    const auto& result = game.Ride(1);
    if (!result.trouble.empty()) throw std::runtime_error(result.trouble);
    if (game.Player().Progress.Level != next) continue;
    std::filesystem::create_directories(CareerFile(career, next).parent_path());
    std::ofstream(CareerFile(career, next++)) << engine::ToJson(game.Player());
  }
}

/// Rides one race. `level` counts from 0.
void Ride(int level, int seed, int frameRate, Tally& tally) {
  constexpr double LongestRace = 400;  // s
  const auto file = CareerFile(seed % Careers, level);
  std::stringstream text;
  text << std::ifstream(file).rdbuf();
  engine::random::Seed(static_cast<uint64_t>(seed));
  game::WholeGame game({.level = level,
                        .hasPilot = true,
                        .frameRate = static_cast<double>(frameRate),
                        .player = [&](game::PlayerData& player) {
                          player = engine::FromJson<game::PlayerData>(text.str(), file.string());
                        }});
  game.pilot->manner = app::Pilot::Manner::Human;
  RaceWatch watch(game, tally);
  watch.level = level + 1;
  watch.seed = seed;
  for (; watch.now < LongestRace && !game.race.IsOver(); watch.now += engine::Time::RealDelta()) {
    game.Frame();
    watch.Note();
  }
  ++tally.races;
  tally.won += game.race.result == game::RaceResult::Won && game.race.place == 1;
}

/// Shares the work among several processes. Each calls `work` with its number.
void InParallel(int processes, const std::function<void(int)>& work) {
  for (int i = 0; i < processes; ++i)
    if (fork() == 0) {
      work(i);
      _exit(0);
    }
  int status = 0;
  while (wait(&status) > 0)
    if (status != 0) throw std::runtime_error("a process has failed");
}

}  // namespace

int main(int count, char** arguments) {
  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  const auto number = [&](int index, int otherwise) {
    return count > index ? std::atoi(arguments[index]) : otherwise;
  };
  const int races = number(1, 32), from = number(2, 1), to = number(3, Levels);
  const int seed = number(4, 1), processes = number(5, 2), frameRate = number(6, 60);
  const auto share = [&](int process, int jobs, const auto& work) {
    for (int job = process; job < jobs; job += processes) work(job);
  };
  InParallel(processes, [&](int process) {
    share(process, Careers, [](int career) {
      if (!std::filesystem::exists(CareerFile(career, Levels - 1))) PlayCareer(career);
    });
  });
  // All processes write into this memory.
  auto* levels = static_cast<Tally*>(mmap(nullptr, Levels * sizeof(Tally), PROT_READ | PROT_WRITE,
                                          MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  InParallel(processes, [&](int process) {
    share(process, to - from + 1, [&](int job) {
      for (int race = 0; race < races; ++race)
        Ride(from - 1 + job, seed + race, frameRate, levels[from - 1 + job]);
    });
  });
  fmt::print(
      "LEVEL  races  won  falls  unfair  moved  closed  changes   near  overtakes  rivals\n");
  Tally all;
  for (int level = from; level <= to; ++level) {
    levels[level - 1].Print(std::to_string(level));
    all.Add(levels[level - 1]);
  }
  all.Print("all");
}
