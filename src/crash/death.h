// The player has lost his bike. As soon as he lies still it is decided how it goes on: back on the
// road for nothing, the offer of a video, or the end of this race.
#pragma once
#include "core/state_machine.h"
#include "data/type_ids.h"
#include "engine/async/routine.h"
#include "engine/scene/ref.h"

namespace ads_analytics {
class ISendAnalyticService;
}
namespace core {
class IDeviceDataService;
class IGameFactory;
class IStaticDataService;
class LevelStateMachine;
}  // namespace core
namespace engine {
class SceneObject;
}
namespace ui {
class IWindowService;
}

namespace flow {

class IGameService;

namespace LevelStates {

class Death final : public core::IState {
 public:
  /// He lies still long before. A bike that crashed without a rider has nobody to wait for.
  static constexpr double LongestWait = 4;  // s

  Death(core::LevelStateMachine& machine, IGameService& game, core::IGameFactory& factory,
        ui::IWindowService& windows, core::IStaticDataService& staticData,
        ads_analytics::ISendAnalyticService& analytics, core::IDeviceDataService& device)
      : _machine(machine),
        _game(game),
        _factory(factory),
        _windows(windows),
        _staticData(staticData),
        _analytics(analytics),
        _device(device) {}

  void Enter() override;
  void Exit() override;

 private:
  engine::Routine DecideAnyway();
  void StopWaiting();
  void Decide();
  engine::Task<> Open(core::WindowTypeId window);

  core::LevelStateMachine& _machine;
  IGameService& _game;
  core::IGameFactory& _factory;
  ui::IWindowService& _windows;
  core::IStaticDataService& _staticData;
  ads_analytics::ISendAnalyticService& _analytics;
  core::IDeviceDataService& _device;

  engine::Routine _waiting;
  engine::Ref<engine::SceneObject> _window;
  int _crash = 0;  // a window that comes late knows by it that it is not wanted any more
};

}  // namespace LevelStates
}  // namespace flow
