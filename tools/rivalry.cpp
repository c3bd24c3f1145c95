// Says how close the races are, level by level: to a careful rider and to a slow one. Each of them
// has several careers, in which the rivals follow his skill.
//
//   build/tool_rivalry [FROM [TO [CAREERS [SEED]]]]
//
// won      races in which no rival was at the gate before him
// changes  how often he lost the lead or won it back, for each race; 2 m count
// led      share of the time that he was ahead of all
// near     share of the time with a rival less than 15 m away
// seen     share of the time with a rival on the screen
// sprint   lead changes in the last 500 m, for each race
// margin   to the best rival when the race is decided: m, on average, ahead or behind
// blows    that he took, for each race
#include "../tests/flow/whole_game.h"
#include "finish/finish.h"
#include "riders/fight_animation.h"

namespace {

using Manner = app::Pilot::Manner;

struct Tally {
  int races = 0, won = 0, changes = 0, sprint = 0, blows = 0, crashes = 0;
  double led = 0, near = 0, seen = 0, time = 0, margin = 0;
};

/// `skill` is what the game thinks of him, before and after.
void Race(int level, int seed, Manner manner, float& skill, Tally& tally) {
  engine::random::Seed(static_cast<uint64_t>(seed));
  game::WholeGame game(
      {.level = level, .hasPilot = true, .player = [skill](game::PlayerData& player) {
         player.Progress.Skill.Value = skill;
       }});
  game.pilot->manner = manner;
  if (!game.RunUntilIn<game::LevelStates::RaceLoop>(60)) return;
  const auto& rivals = game.factory.Rivals;
  if (rivals.empty()) return;
  ++tally.races;
  for (const auto& rival : rivals) {
    const auto animation = rival->GetInChildren<game::FightAnimation>();
    const auto strike = [&](game::AttackTypeId) { ++tally.blows; };
    animation->LeftKicked.Add(&game, strike);
    animation->RightKicked.Add(&game, strike);
  }
  bool isLeading = true, wasDead = false;
  float lead = 0;
  for (int frame = 0; frame < 60 * 150 && !game.levelMachine.IsIn<game::LevelStates::End>();
       ++frame) {
    game.Frame();
    if (!game.factory.Player) break;
    const bool isDead = game.levelMachine.IsIn<game::LevelStates::Death>();
    tally.crashes += isDead && !wasDead;
    wasDead = isDead;
    const float own = game.factory.Player->transform.Position().z;
    float best = -1e9f, nearest = 1e9f;
    bool isSeen = false;
    for (const auto& rival : rivals) {
      if (!rival) continue;
      const float z = rival->transform.Position().z;
      best = std::max(best, z);
      nearest = std::min(nearest, std::abs(z - own));
      isSeen |= z > own - 1 && z < own + 60;
    }
    lead = own - best;
    const bool isSprint =
        game.factory.Finish && game.factory.Finish->transform.Position().z - own < 500;
    if (isLeading ? lead < -2 : lead > 2) {
      isLeading = !isLeading;
      ++tally.changes;
      tally.sprint += isSprint;
    }
    tally.led += lead > 0;
    tally.near += nearest < 15;
    tally.seen += isSeen;
    ++tally.time;
  }
  const auto gate = game.factory.Finish;
  tally.won += gate && gate->Get<game::Finish>()->PlayerPlace() == 1;
  tally.margin += lead;
  skill = game.Player().Progress.Skill.Value;
}

}  // namespace

int main(int count, char** arguments) {
  const auto number = [&](int index, int otherwise) {
    return count > index ? std::atoi(arguments[index]) : otherwise;
  };
  const int from = number(1, 3), to = number(2, 20), careers = number(3, 6), seed = number(4, 1);
  const std::pair<const char*, Manner> riders[] = {{"careful", Manner::Careful},
                                                   {"slow", Manner::Slow}};
  std::map<std::pair<int, int>, float> skills;  // by rider and career
  fmt::print(
      "level  rider    races  won  changes  led  near  seen  sprint  margin  blows  crashes  s  "
      "skill\n");
  for (int level = from; level <= to; ++level)
    for (int rider = 0; rider < 2; ++rider) {
      Tally all;
      double skillSum = 0;
      for (int career = 0; career < careers; ++career) {
        float& skill = skills.try_emplace({rider, career}, 0.9f).first->second;
        skillSum += skill;
        Race(level, seed + career, riders[rider].second, skill, all);
      }
      const double races = std::max(1, all.races), time = std::max(1., all.time);
      fmt::print(
          "{:5}  {:7}  {:5}  {:3}  {:7.1f}  {:3.0f}  {:4.0f}  {:4.0f}  {:6.1f}  {:6.1f}  {:5.1f}  "
          "{:7.1f}  "
          "{:.0f}  {:.2f}\n",
          level, riders[rider].first, all.races, all.won, all.changes / races, 100 * all.led / time,
          100 * all.near / time, 100 * all.seen / time, all.sprint / races, all.margin / races,
          all.blows / races, all.crashes / races, time * engine::Time::FrameLength / races,
          skillSum / careers);
      std::fflush(stdout);
    }
}
