// Counts what happens in a race, for the report at its end: revives, uses of nitro, and collisions
// of all bikes. Also notes an excellent start, and when the first rival finished.
#pragma once
#include "engine/container/container.h"
#include "race/race.h"

namespace game {

class PersistenceProgressService;
class TimerService;

class RaceCounters final : public engine::IInitializable {
 public:
  RaceCounters(Race& race, TimerService& clock, PersistenceProgressService& progress)
      : _race(race), _clock(clock), _progress(progress) {}

  void Initialize() override;

 private:
  using Bike = RaceState::Object;
  void Began();
  void Started(bool isExcellent);
  void NitroLit(Bike bike);
  void Bumped(Bike bike);
  void Crashed(Bike bike);
  void Revived(Bike bike);
  void RivalArrived(Bike rival);

  Race& _race;
  TimerService& _clock;
  PersistenceProgressService& _progress;
  // True from a crash of the player until the revive. A player who falls off a bridge is also put
  // back on the road, but that does not count as a revive.
  bool _isDown = false;
};

}  // namespace game
