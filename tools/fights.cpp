// Measures what the player's blows do, and for how long the player sees it. First a pilot rides
// some levels and hits every rival within reach. Then it only holds the throttle on an empty road,
// to measure how often a rival rides side by side with the player.
//
//   build/tool_fights [FROM [TO [SEEDS]]]
//
// The columns:
// swipes   how often the pilot swiped at a rival, and how many blows of each kind followed. A
//          change of lanes can also cause a blow.
// skulls   rivals that were knocked out
// falls    how long the player could see the fall of such a rival, s
// hidden   races in which a rival covered the player for half a second or more
// words    how often a word such as HIT appeared, and how many the edge of the screen has cut
// crashes  crashes of the player
// locks    how often a rival rode side by side with the player. Usually a push ends this.
#include "../tests/rivals/fight_watch.h"
#include "../tests/rivals/rivalry.h"
#include "rivals/ride_together.h"

namespace {

using namespace game;

struct Tally {
  int races = 0, withSkull = 0, swipes = 0, answered = 0, skulls = 0, crashes = 0, hidden = 0;
  int words = 0, cutWords = 0;
  std::map<AttackTypeId, int> kinds;
  std::vector<float> seen;
  float longestHidden = 0;
};

void Watch(app::Pilot::Manner manner, int level, int seed, Tally& tally) {
  // A race counts as "hidden" if a rival covers the player for this many seconds.
  constexpr float LongHidden = 0.5f;
  constexpr int LongestRace = 60 * 150;  // frames
  engine::random::Seed(static_cast<uint64_t>(seed));
  WholeGame game({.level = level, .hasPilot = true});
  game.pilot->manner = manner;
  if (!game.RunUntilIn<LevelStates::RaceLoop>(60) || game.race.rivals.empty()) return;
  FightWatch fights(game);
  bool wasDead = false;
  int swipes = 0, blows = 0;
  // The player's bike. This reference becomes empty after a restart, which creates a new bike.
  const auto bike = game.race.player;
  for (int frame = 0; frame < LongestRace && !game.levelMachine.IsIn<LevelStates::End>(); ++frame) {
    game.Frame();
    if (game.race.player != bike) break;
    fights.Look();
    if (game.pilot->Swipes() > swipes) {
      swipes = game.pilot->Swipes();
      blows = fights.Landed();
    } else if (blows >= 0 && fights.Landed() > blows) {
      ++tally.answered;
      blows = -1;
    }
    const bool isDead = game.levelMachine.IsIn<LevelStates::Death>();
    tally.crashes += isDead && !wasDead;
    wasDead = isDead;
  }
  ++tally.races;
  tally.withSkull += fights.skulls > 0;
  tally.skulls += fights.skulls;
  tally.swipes += game.pilot->Swipes();
  for (const auto& [kind, count] : fights.landed) tally.kinds[kind] += count;
  tally.seen.insert(tally.seen.end(), fights.seen.begin(), fights.seen.end());
  tally.hidden += fights.hidden > LongHidden;
  tally.longestHidden = std::max(tally.longestHidden, fights.hidden);
  tally.words += fights.words;
  tally.cutWords += fights.cutWords;
}

void Print(const char* rider, Tally& all) {
  const float seen = std::accumulate(all.seen.begin(), all.seen.end(), 0.f);
  fmt::print("{}: {} races, {} crashes\n", rider, all.races, all.crashes);
  fmt::print("  hidden in {}, {:.2f} s at most\n", all.hidden, all.longestHidden);
  fmt::print("  words {}, {} of them cut\n", all.words, all.cutWords);
  if (all.swipes == 0) return;
  fmt::print("  swipes {}, {} of them landed; {} fist, {} boot, {} glove, {} bat\n", all.swipes,
             all.answered, all.kinds[AttackTypeId::Punch], all.kinds[AttackTypeId::Kick],
             all.kinds[AttackTypeId::WeaponShort], all.kinds[AttackTypeId::WeaponFar]);
  fmt::print("  skulls {}, in {} races\n", all.skulls, all.withSkull);
  if (all.seen.empty()) return;
  std::ranges::sort(all.seen);
  fmt::print("  falls {}, seen for {:.2f} s, {:.2f} at least, {} for less than 0.8 s\n",
             all.seen.size(), seen / static_cast<float>(all.seen.size()), all.seen.front(),
             std::ranges::count_if(all.seen, [](float time) { return time < 0.8f; }));
}

struct Locks {
  int begun = 0, pushed = 0, away = 0;
  float time = 0;  // time that the player rode side by side with a rival, s
};

/// Rides straight on at full throttle, on a road without cars.
void RideOn(int level, int seed, Locks& locks) {
  constexpr int PushDelay = 15;  // time until the effect of a push can be seen, frames
  engine::random::Seed(static_cast<uint64_t>(seed));
  WholeGame game({.level = level, .hasPilot = true, .change = [](auto& description) {
                    description.NewTrafficSettings.Options.clear();
                  }});
  if (!game.RunUntilIn<LevelStates::RaceLoop>(60) || game.race.rivals.empty()) return;
  game.Run(7);
  game.pilot.reset();  // nobody steers now, but the finger stays on the screen: full throttle
  const auto together = game.race.player->Get<RideTogether>();
  const auto aside = [&](const engine::SceneObject& mate) {
    return mate.transform.Position().x - game.race.player->transform.Position().x;
  };
  engine::Ref<engine::SceneObject> mate;
  int sincePush = 0;
  float before = 0;
  together->RidingPassed.Add(&game, [&] {
    ++locks.pushed;
    sincePush = 1;
    before = aside(*mate);
  });
  bool wasLocked = false;
  while (game.levelMachine.IsIn<LevelStates::RaceLoop>()) {
    game.Frame();
    if (sincePush > 0 && ++sincePush > PushDelay) {
      locks.away += aside(*mate) * engine::Sign(before) > std::abs(before);
      sincePush = 0;
    }
    const bool isLocked = together && together->IsLocked();
    locks.begun += isLocked && !wasLocked;
    locks.time += isLocked ? engine::Time::FrameLength : 0;
    wasLocked = isLocked;
    if (!isLocked) continue;
    for (const auto& rival : game.race.rivals)
      if (rival && together->IsWith(rival->Get<CarControl>())) mate = rival;
  }
}

}  // namespace

int main(int count, char** arguments) {
  const auto number = [&](int index, int otherwise) {
    return count > index ? std::atoi(arguments[index]) : otherwise;
  };
  const int from = number(1, 3), to = number(2, 20), seeds = number(3, 2);
  const std::pair<const char*, app::Pilot::Manner> riders[] = {
      {"player who swipes", app::Pilot::Manner::Fighter},
      {"player who does not", app::Pilot::Manner::Careful}};
  for (const auto& [name, manner] : riders) {
    Tally all;
    for (int level = from; level <= to; ++level)
      for (int seed = 1; seed <= seeds; ++seed) Watch(manner, level, seed, all);
    Print(name, all);
  }
  Locks locks;
  for (int level = from; level <= to; ++level)
    for (int seed = 1; seed <= seeds; ++seed) RideOn(level, seed, locks);
  fmt::print("locks {}, of {:.1f} s, pushes {}, {} of them away\n", locks.begun,
             locks.time / static_cast<float>(std::max(1, locks.begun)), locks.pushed, locks.away);
}
