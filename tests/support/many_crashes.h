// Causes many crashes in real races, and checks that the camera always shows them well. Used by a
// test and by tools/crashes.cpp.
#pragma once
#include "../flow/whole_game.h"
#include "bike/car_control.h"
#include "bike/steer_target_setter.h"
#include "crash_watch.h"
#include "race/game_service.h"
#include "steady_watch.h"
#include "traffic/car_enemy_spawner.h"

namespace game {

class ManyCrashes {
 public:
  // Least distance from the camera to cars, and to everything else, m.
  static constexpr float NearestCar = 0.2f, NearestAllowed = 0.5f;
  // For this long after the crash, the camera must show both rider and bike, s.
  static constexpr float TimeTogether = 0.8f;
  // For this long after the crash, the bike may still touch the thrown rider, s.
  static constexpr float TouchTime = 0.13f;
  // From `TouchTime` until this long after the crash, the car that was hit must stand on its
  // wheels, s.
  static constexpr float CarStandsTime = 0.4f;
  // This long after the crash, the camera begins to show the rider alone, s.
  static constexpr float CloseUpFrom = 0.85f;
  // The rider must be at least this tall, see CrashWatch: `LeastWithBike` while the bike is
  // visible, too, and `LeastShare` when the rider is alone.
  static constexpr float LeastWithBike = 0.2f, LeastShare = 0.1f;
  // A rider who turns over looks flat for a moment, and one who is hit may leave the picture with a
  // limb. The camera need not hurry if that takes only this many frames.
  static constexpr int LongestMoment = 5;
  // After a revive, cars must be near again within this time, s.
  static constexpr float LongestEmptyRoad = 4;

  struct Result {
    int crashes = 0, frames = 0;
    int tooNear = 0, notTogether = 0, tooSmall = 0, beforeTheSky = 0, withoutCars = 0, pierced = 0;
    int cutOff = 0;      // frames in which the sides of the picture cut off a limb of the rider
    int overturned = 0;  // frames in which the car that was hit is not on its wheels
    int jerks = 0;       // frames in which the camera jerked, see SteadyWatch
    // Frames in which the camera was above the flying rider, to pass over an obstacle.
    int fromAbove = 0;
    float nearest = INFINITY;
    std::string trouble;  // describes the first bad frames
  };

  static constexpr int Usual = 1280, Tall = 1600;  // heights of a screen that is 720 pixels wide

  /// If `isLong`, the rider stays on the road until a window has offered a revive. Otherwise the
  /// rider is revived at once.
  ManyCrashes(int level, int seed, bool isLong, int screenHeight,
              std::function<void(ScriptableAccident&)> change = nullptr)
      : _level(level), _isLong(isLong), _game(Begin(level, seed, isLong, std::move(change))) {
    _game.game.services.Get<engine::Graphics>().SetTarget({.width = 720, .height = screenHeight});
  }

  const Result& Crash(int count) {
    for (const int goal = _result.crashes + count; _result.crashes < goal;) {
      if (!RideIntoSomething()) {
        Note("no crash within three minutes\n", _result.notTogether);
        break;
      }
      ++_result.crashes;
      const auto bike = _game.race.player;
      WatchCrash();
      if (_isLong && _game.levelMachine.IsIn<LevelStates::Death>())
        _game.levelMachine.Enter<LevelStates::Revive>();
      WaitForCars(bike);
    }
    return _result;
  }

 private:
  engine::SceneObject* Player() { return _game.race.player.Get(); }
  bool IsDead() { return Player() && Player()->Get<MotoDeath>()->IsDied(); }

  /// Lets the pilot speed up, then steers into a car. Returns false if there was no crash in time.
  bool RideIntoSomething() {
    constexpr float LongestWait = 180;  // longest time to wait for a crash, s
    const float wanted = engine::random::Range(35.f, 95.f);
    float top = 0;
    for (float time = 0; time < LongestWait; time += engine::Time::RealDelta()) {
      const auto bike = Player() ? Player()->Get<CarControl>() : nullptr;
      const bool isRiding = bike && _game.levelMachine.IsIn<LevelStates::RaceLoop>();
      top = isRiding ? std::max(top, bike->speed) : 0;
      if (isRiding && top > wanted) TakeAim(*bike);
      _game.Frame();
      if (IsDead() && _game.levelMachine.IsIn<LevelStates::Death>()) return true;
    }
    return false;
  }

  void TakeAim(CarControl& bike) {
    const float z = bike.body->Position().z;
    const auto spawner = _game.race.traffic->Get<CarEnemySpawner>();
    const auto steer = bike.object.Get<SteerTargetSetter>();
    float nearest = INFINITY, x = 0;
    for (const auto& car : spawner->ActiveUnits()) {
      const engine::Vector3 place = car->CarPosition();
      const bool isReached = place.x > steer->clamp.x && place.x < steer->clamp.y;
      if (!isReached || place.z < z || place.z - z > nearest || place.z - z > 120) continue;
      nearest = place.z - z;
      x = place.x;
    }
    if (nearest < INFINITY) steer->Set(x);
  }

  void WatchCrash() {
    constexpr float LongWindow = 5;  // longest time for which a crash is watched, s
    const CrashWatch watch(_game.game.world);
    SteadyWatch steady(_game.Get<engine::Graphics>());
    // For how many frames the rider has been smaller than `LeastWithBike`, and cut off.
    int flat = 0, cut = 0;
    const double start = engine::Time::Now();
    const auto since = [&] { return static_cast<float>(engine::Time::Now() - start); };
    while (IsDead() && since() < LongWindow) {
      const CrashWatch::Look look = watch.Now(_game.race);
      const float time = since();
      const std::string jerk = steady.Look();
      ++_result.frames;
      _result.nearest = std::min({_result.nearest, look.nearest, look.nearestCar});
      const auto text = fmt::format(
          "{:.2f} s after crash {} on level {}: nearest {:.2f} m, car {:.2f} m, share {:.2f}, "
          "bike {} at {:.1f} {:.1f} {:.1f}, rider {} at {:.1f} {:.1f} {:.1f}, {}\n",
          time, _result.crashes, _level, look.nearest, look.nearestCar, look.riderShare,
          look.isBikeSeen, look.bike.x, look.bike.y, look.bike.z, look.isRiderSeen, look.rider.x,
          look.rider.y, look.rider.z, _game.levelMachine.ActiveStateName());
      if (look.nearest < NearestAllowed || look.nearestCar < NearestCar)
        Note("too near: " + text, _result.tooNear);
      if (time < TimeTogether && !(look.isBikeSeen && look.isRiderSeen))
        Note("not together: " + text, _result.notTogether);
      const bool isFlat = time < TimeTogether && look.riderShare < LeastWithBike;
      flat = isFlat ? flat + 1 : 0;
      if (flat > LongestMoment) Note("too small beside his bike: " + text, _result.tooSmall);
      cut = look.isCutOff ? cut + 1 : 0;
      if (cut > LongestMoment) Note("cut off: " + text, _result.cutOff);
      if (!jerk.empty()) Note(jerk + text, _result.jerks);
      if (time > TouchTime && time < TimeTogether && look.isPierced)
        Note("pierced: " + text, _result.pierced);
      if (time > TouchTime && time < CarStandsTime && IsCarOverturned())
        Note("overturned: " + text, _result.overturned);
      _result.fromAbove += time < TimeTogether && look.rider.y < 0;
      if (time > CloseUpFrom && (look.riderShare < LeastShare || !look.isRiderSeen))
        Note("too small: " + text, _result.tooSmall);
      if (time > CloseUpFrom && !look.hasRoadBehind) Note("sky: " + text, _result.beforeTheSky);
      _game.input.NextFrame();  // takes back all touches, so that the pilot presses no button
      _game.game.world.Frame(false);
    }
  }

  bool IsCarOverturned() {
    const auto car = Player()->Get<MotoDeath>()->car;
    const auto body = car ? car->Body() : nullptr;
    constexpr float LeastUpright = 0.9f;  // cosine of the car's largest tilt
    return body && (body->Rotation() * engine::Up).y < LeastUpright;
  }

  /// Waits until cars are near. Stops if another race has begun.
  void WaitForCars(engine::Ref<engine::SceneObject> bike) {
    constexpr float Sight = 170;  // cars are near if they are less than this ahead of the player, m
    for (float time = 0; time < LongestEmptyRoad; time += engine::Time::RealDelta()) {
      _game.Frame();
      if (!bike || _game.race.player != bike) return;
      const float z = Player()->transform.Position().z;
      constexpr float CalmBeforeFinish = 400;  // causes no crash this close to the finish, m
      const bool isAtTheEnd =
          _game.race.gate && _game.race.gate->transform.Position().z - z < CalmBeforeFinish;
      if (isAtTheEnd) return;
      for (const auto& car : _game.race.traffic->Get<CarEnemySpawner>()->ActiveUnits())
        if (const float ahead = car->CarPosition().z - z; ahead > 0 && ahead < Sight) return;
    }
    Note(fmt::format("an empty road after crash {}\n", _result.crashes), _result.withoutCars);
  }

  void Note(const std::string& text, int& count) {
    constexpr int MostNotes = 5;
    if (count++ < MostNotes) _result.trouble += text;
  }

  /// Sets the start value of all random numbers before the game starts. So each race can be
  /// repeated.
  static Setup Begin(int level, int seed, bool isLong,
                     std::function<void(ScriptableAccident&)> change) {
    engine::random::Seed(static_cast<uint64_t>(seed));
    return {.level = level,
            .hasPilot = true,
            .rules =
                [isLong](BalanceStaticData& balance) {
                  constexpr int Always = 1'000'000;
                  balance.Gameplay.FastReviveCount = isLong ? 0 : Always;
                  balance.Gameplay.ReviveForAdsCount = Always;
                },
            .change = std::move(change)};
  }

  int _level;
  bool _isLong;
  WholeGame _game;
  Result _result;
};

}  // namespace game
