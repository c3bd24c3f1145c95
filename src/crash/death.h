// The state of a level after the player has crashed. When the rider lies still, it decides how the
// race goes on: the player is revived for free, may watch a video to be revived, or has lost.
#pragma once
#include "core/state_machine.h"
#include "data/type_ids.h"
#include "engine/async/routine.h"
#include "engine/scene/ref.h"

namespace engine {
class SceneObject;
}

namespace game {

enum class WindowTypeId : int;
class DeviceDataService;
class GameService;
class IWindowService;
class LevelStateMachine;
class Race;
class SendAnalyticService;
class StaticDataService;

namespace LevelStates {

class Death : public IState {
 public:
  /// If the rider still moves after this many seconds, the race goes on anyway. `RagdollFlyTime` in
  /// the balance data is added to this time.
  static constexpr double LongestWait = 4;

  Death(LevelStateMachine& machine, GameService& game, Race& race, IWindowService& windows,
        StaticDataService& staticData, SendAnalyticService& analytics, DeviceDataService& device)
      : _machine(machine),
        _game(game),
        _race(race),
        _windows(windows),
        _staticData(staticData),
        _analytics(analytics),
        _device(device) {}

  void Enter() override;
  void Exit() override;

 protected:
  /// Called when a player who crashes has no free revive left. Offers a revive for a video, or ends
  /// the race.
  virtual void GiveUp(int falls);

 private:
  engine::Routine DecideAnyway();
  void StopWaiting();
  void Decide();
  bool IsRaceLost() const;
  engine::Task<> Open(WindowTypeId window);

  LevelStateMachine& _machine;
  GameService& _game;
  Race& _race;
  IWindowService& _windows;
  StaticDataService& _staticData;
  SendAnalyticService& _analytics;
  DeviceDataService& _device;

  engine::Routine _waiting;
  engine::Ref<engine::SceneObject> _window;
  // Counts how often this state has begun or ended. If the number changes while a window loads, the
  // window is no longer needed and is deleted.
  int _crash = 0;
};

}  // namespace LevelStates
}  // namespace game
