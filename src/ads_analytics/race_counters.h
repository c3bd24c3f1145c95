// Counts events for the report about a completed race: revives, uses of nitro, collisions of all
// bikes, the first rival's time, and an excellent start.
#pragma once
#include "engine/container/container.h"
#include "race/race.h"

namespace game {

class ITimerService;
class PersistenceProgressService;

class RaceCounters final : public engine::IInitializable {
 public:
  RaceCounters(Race& race, ITimerService& clock, PersistenceProgressService& progress)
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
  ITimerService& _clock;
  PersistenceProgressService& _progress;
  // True after a crash of the player. A respawn without a crash does not count as a revive.
  bool _isDown = false;
};

}  // namespace game
