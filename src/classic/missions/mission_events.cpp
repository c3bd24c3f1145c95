#include "classic/missions/mission_events.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "bike/car_control.h"
#include "bike/double_tap.h"
#include "bike/health.h"
#include "bike/nitro.h"
#include "bike/touch_observers.h"
#include "classic/levels/played_level.h"
#include "classic/missions/conditions_progress.h"
#include "classic/missions/mission_manager.h"
#include "classic/missions/win_conditions.h"
#include "classic/run/run.h"
#include "race/race.h"
#include "race/timer_service.h"
#include "traffic/car_enemy_spawner.h"

namespace classic {

using Kind = MissionEventKind;

void MissionEvents::Constructor(ConditionsProgress& conditions, MissionManager& missions,
                                game::Race& race, Run& run, PlayedLevel& played,
                                WinConditions& level, game::TimerService& timer) {
  _conditions = &conditions;
  _missions = &missions;
  _race = &race;
  _run = &run;
  _played = &played;
  _level = &level;
  _timer = &timer;
}

void MissionEvents::Tell(Kind kind, float value) {
  _conditions->MissionProcessEvent({kind, value});
}

/// False on bonus levels. They have no cars, so it is no achievement to finish them without damage
/// or overtakes.
bool MissionEvents::CanBeHurt() const {
  return _played->CurrentJob.Type != LevelType::Bonus;
}

// --- beginning and end

void MissionEvents::Begin() {
  _missions->SetTrackingMission();
  _level->ResetConditions();
  _conditions->ResetResetable();
  for (const Kind kind : {Kind::FullHp, Kind::LowHp, Kind::LazyRider, Kind::RiderOnTime})
    _conditions->MissionCanReachEvent({kind});
  // Resets missions that ask for a long ride on the opposite lane. Metres from the last run do not
  // count.
  _conditions->MissionFailedEvent({Kind::OvertakingDistance});

  _run->Paused.Add(this, &MissionEvents::Paused);
  _race->Started.Add(this, &MissionEvents::Started);
  _race->Overtaken.Add(this, &MissionEvents::Overtook);
  _race->NearMissed.Add(this, &MissionEvents::Missed);
  _race->Crashed.Add(this, &MissionEvents::Fell);
  _bike = _race->player->Get<game::CarControl>();
  _doubleTap = _race->player->Get<game::DoubleTap>();
  _nitro = _race->player->Get<game::Nitro>();
  _race->player->Get<game::Health>()->Damaged.Add(this, &MissionEvents::Hurt);
  auto touches = _race->player->Get<game::CollisionObserver>();
  if (!touches) touches = _race->player->Add<game::CollisionObserver>();
  touches->ColliderEnter.Add(this, &MissionEvents::Hit);
}

/// Starts to watch the traffic, which does not exist before the start.
void MissionEvents::Started(bool) {
  if (!_race->traffic) return;
  _race->traffic->Get<game::CarEnemySpawner>()->PlayerIncoming.Add(
      this, [this] { Tell(Kind::EmergencySituation); });
}

void MissionEvents::End(GameResult result) {
  Tell(Kind::FinishGame);
  if (result == GameResult::Timeout && _played->IsCyber()) Tell(Kind::CyberBomb);
  if (result == GameResult::Win) {
    Tell(Kind::Win);
    _conditions->MissionFailedEvent({Kind::RiderOnTime, static_cast<float>(_timer->RawValue())});
    if (_played->IsRace()) Tell(Kind::RaceWinner);
    if (_played->CurrentJob.HasPolice()) Tell(Kind::AwayChase);
    if (CanBeHurt()) {
      Tell(Kind::FullHp);
      Tell(Kind::LazyRider);
      if (_race->player->Get<game::Health>()->Value() < lowHealth) Tell(Kind::LowHp);
    }
  }
  EndBurst();
  _missions->Save();
}

// --- events of the race

void MissionEvents::Overtook(Object bike, Object) {
  if (bike != _race->player) return;
  _conditions->MissionFailedEvent({Kind::LazyRider});
  Tell(Kind::Overtake);
  if (_isPressed)
    ++_overtakesSince;
  else
    Tell(Kind::CrazyOvertake);
}

void MissionEvents::Missed(Object bike) {
  if (bike == _race->player) Tell(Kind::NearMissOvertake);
}

void MissionEvents::Fell(Object bike) {
  if (bike != _race->player) return;
  Tell(Kind::PlayerDied);
  _conditions->MissionFailedEvent({Kind::FullHp});
}

void MissionEvents::Hurt(float) {
  _conditions->MissionFailedEvent({Kind::FullHp});
}

void MissionEvents::Hit(const engine::Collision& collision) {
  if (std::ranges::count(_run->police, engine::Ref(collision.object)) > 0)
    Tell(Kind::CrashPoliceCar);
}

// --- events of the bike

void MissionEvents::OnUpdate() {
  if (!_bike || _run->IsOver()) return;
  WatchOppositeLane();
  WatchThrottle();
  WatchNitro();
}

/// Counts the metres with open throttle, for missions that ask for a long ride on the opposite
/// lane. Metres on other lanes count, too. When the throttle closes, the count starts again.
void MissionEvents::WatchOppositeLane() {
  if (_bike->accelerate) {
    _oppositeDistance += _bike->speed * engine::Time::Delta();
    const float metres = std::floor(_oppositeDistance);
    if (metres < 1) return;
    Tell(Kind::OvertakingDistance, metres);
    _oppositeDistance -= metres;
  } else if (_isThrottleHeld) {
    _conditions->MissionFailedEvent({Kind::OvertakingDistance});
    _oppositeDistance = 0;
  }
}

/// Counts overtakes from 0 again when the player lets go of the throttle and opens it again. After
/// a double tap, which starts nitro, the count goes on.
void MissionEvents::WatchThrottle() {
  const double now = engine::Time::RealNow();
  const bool isOpened = _bike->accelerate && !_isThrottleHeld;
  _isThrottleHeld = _bike->accelerate;
  const bool isAlone = _isPressed && now - _pressedAt >= _doubleTap->delayBetweenTap;
  const bool isDouble = _isPressed && !isAlone && isOpened;
  if (isAlone || isDouble) JudgePress(isAlone);
  if (!isOpened || isDouble) return;
  _isPressed = true;
  _pressedAt = now;
}

void MissionEvents::JudgePress(bool isAlone) {
  _isPressed = false;
  if (isAlone) Tell(Kind::CrazyOvertake, 0);
  for (; _overtakesSince > 0; --_overtakesSince) Tell(Kind::CrazyOvertake);
}

/// Saves the missions when the player pauses. Waits until the present frame is over, so that its
/// events are saved, too.
engine::Routine MissionEvents::Paused() {
  co_await engine::NextFrame();
  if (_isPressed) JudgePress(true);
  // A player who holds the throttle when the ride goes on has not let go of it.
  _isThrottleHeld = true;
  _missions->Save();
}

void MissionEvents::WatchNitro() {
  if (_nitro->IsActive()) {
    const float delta = engine::Time::Delta();
    _isBurning = true;
    _burnTime += delta;
    _burnWay += _bike->speed * delta;
    for (_sinceStep += delta; _sinceStep >= nitroStep; _sinceStep -= nitroStep)
      Tell(Kind::UseNitro);
  } else {
    EndBurst();
  }
}

void MissionEvents::EndBurst() {
  if (!std::exchange(_isBurning, false)) return;
  Tell(Kind::UseNitroFewSecond, std::nearbyint(_burnTime));
  Tell(Kind::UseNitroFewMeters, std::nearbyint(_burnWay));
  _burnTime = _burnWay = _sinceStep = 0;
}

}  // namespace classic
