// The player has lost his bike. As soon as he lies still it is decided how it goes on: back on the
// road for nothing, the offer of a video, or the end of this race.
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
  /// He lies still long before. A bike that crashed without a rider has nobody to wait for.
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
  /// This was one fall too many to go on for nothing.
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
  int _crash = 0;  // a window that comes late knows by it that it is not wanted any more
};

}  // namespace LevelStates
}  // namespace game
