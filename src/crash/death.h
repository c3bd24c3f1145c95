// The player has crashed. Once the rider lies still, this state decides what comes next: a free
// revive, a revive for watching a video, or the end of the race.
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
  /// Longest time to wait for the rider to lie still. It covers a bike that crashed without a
  /// rider, too.
  static constexpr double LongestWait = 4;  // s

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
  /// Offers a revive for a video, or ends the race: the free revives are used up.
  virtual void GiveUp(int falls);

 private:
  engine::Routine DecideAnyway();
  void StopWaiting();
  void Decide();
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
  int _crash = 0;  // number of the crash; a window that opens after it has changed is closed again
};

}  // namespace LevelStates
}  // namespace game
