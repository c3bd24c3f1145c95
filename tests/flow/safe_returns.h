// Finds out how safe it is to return to the road after a crash. Makes the player crash many times,
// and counts how often the next crash follows at once.
#pragma once
#include "bike/car_control.h"
#include "bike/moto_death.h"
#include "bike/steer_target_setter.h"
#include "race/race.h"
#include "road/lanes.h"
#include "whole_game.h"

namespace game {

struct Returns {
  int revives = 0;
  int crashes = 0;         // number of crashes within 4 s after a revive
  int inOncomingLane = 0;  // number of revives in a lane with oncoming cars
};

/// Rides one race until the finish, or until the player was revived `most` times. `level` counts
/// from 0.
inline Returns ReviveOnce(int level, int seed, int most, app::Pilot::Manner manner,
                          const std::function<void(ScriptableAccident&)>& change = nullptr) {
  constexpr float WatchedTime = 4;       // crashes within this time after a revive are counted, s
  constexpr float PauseAfterRevive = 7;  // the test causes no crash for this long, s
  constexpr float LongestRace = 400;     // s
  // The test only causes a crash if the player is at least this fast, m/s.
  constexpr float LeastSpeed = 25;
  Returns result;
  engine::random::Seed(static_cast<uint64_t>(seed));
  WholeGame game(
      {.level = level,
       .hasPilot = true,
       .rules = [](BalanceStaticData& rules) { rules.Gameplay.FastReviveCount = 1'000'000; },
       .change = change});
  game.pilot->manner = manner;
  const auto& description = game.Get<StaticDataService>().ForLevel(level);
  auto& race = game.Get<Race>();
  double revived = -LongestRace, now = 0;
  const auto putBack = [&](const engine::SceneObject& bike) {
    ++result.revives;
    revived = now;
    result.inOncomingLane +=
        IsOncomingLane(description.TrafficType, description.LineCount, bike.transform.Position().x);
  };
  engine::Ref<engine::SceneObject> fallen;
  race.Crashed.Add(&game, [&](RaceState::Object bike) {
    result.crashes += bike == race.player && now - revived < WatchedTime;
  });
  const auto isWatched = [&] { return result.revives < most || now - revived < WatchedTime; };
  for (; isWatched() && now < LongestRace && !race.IsOver(); now += engine::Time::RealDelta()) {
    game.Frame();
    const auto bike = race.player;
    const bool isDead = bike && bike->Get<MotoDeath>()->IsDied();
    if (bike && bike == fallen && !isDead) putBack(*bike);
    fallen = isDead ? bike : nullptr;
    if (!bike || !game.levelMachine.IsIn<LevelStates::RaceLoop>()) continue;
    if (now - revived < PauseAfterRevive || bike->Get<CarControl>()->speed < LeastSpeed) continue;
    const auto steer = bike->Get<SteerTargetSetter>();
    steer->Set(steer->clamp.x + 1);
    if (bike->transform.Position().x < steer->clamp.x + 1.5f) bike->Get<MotoDeath>()->Die();
  }
  return result;
}

/// Repeats races on one level until the player was revived `count` times.
inline Returns ReviveOften(int level, int seed, int count, app::Pilot::Manner manner,
                           const std::function<void(ScriptableAccident&)>& change = nullptr) {
  Returns all;
  for (int race = 0; all.revives < count && race < count; ++race) {
    const Returns one = ReviveOnce(level, seed + race, count - all.revives, manner, change);
    all.revives += one.revives;
    all.crashes += one.crashes;
    all.inOncomingLane += one.inOncomingLane;
  }
  return all;
}

}  // namespace game
