// Turns a run into a running race: the gate at its end, the HUD, the traffic. The race loop
// follows. Levels without a duel come here at once, and their run is built here.
#pragma once
#include "core/game_state_machine.h"
#include "engine/scene/ref.h"
#include "flow/level_loader.h"

namespace ads_analytics {
class SwitchableAdsDecorator;
}
namespace core {
class IInternetAccessCheckService;
class IStaticDataService;
struct ScriptableAccident;
}  // namespace core
namespace economy {
class IRaceRewardService;
}
namespace traffic {
class ITrafficFactory;
}

namespace flow {

class IGameService;
class ILoadConductorService;
class IRunLevelService;
class RaceBeginning;

namespace LevelStates {

enum class RaceHint { None, Swipe, Nitro };

struct RaceKind {
  bool hasDuel = true;  // the bikes stand on the line already
  bool hasNitro = true;
  bool isRecorded = true;  // rivals of later races follow how it ends
  RaceHint hint = RaceHint::None;
};

class RaceSetUp {
 public:

  RaceSetUp(core::LevelStateMachine& machine, RaceBeginning& beginning, IRunLevelService& runs,
            core::IGameFactory& factory, core::ILevelDescriptionService& levels,
            core::IPersistenceProgressService& progress, core::IStaticDataService& staticData,
            economy::IRaceRewardService& reward, IGameService& game,
            traffic::ITrafficFactory& traffic, world::ILevelRoadService& road,
            ads_analytics::SwitchableAdsDecorator& ads, core::IInternetAccessCheckService& internet,
            core::ILoadingCurtain& curtain, ILoadConductorService& conductor, engine::World& world)
      : _machine(machine),
        _beginning(beginning),
        _runs(runs),
        _factory(factory),
        _levels(levels),
        _progress(progress),
        _staticData(staticData),
        _reward(reward),
        _game(game),
        _traffic(traffic),
        _road(road),
        _ads(ads),
        _internet(internet),
        _curtain(curtain),
        _conductor(conductor),
        _world(world) {}

  void Begin(int level, RaceKind kind);

 private:
  engine::Task<> Build(int level, RaceKind kind);
  void CreateFinish(const core::ScriptableAccident& level, bool isRecorded);
  engine::Task<> CreateHud(int level, RaceHint hint);
  engine::Task<> CheckInternetAccess();

  /// Races before the first lobby lead nowhere but to the next race.
  bool HasGarage() const;

  core::LevelStateMachine& _machine;
  RaceBeginning& _beginning;
  IRunLevelService& _runs;
  core::IGameFactory& _factory;
  core::ILevelDescriptionService& _levels;
  core::IPersistenceProgressService& _progress;
  core::IStaticDataService& _staticData;
  economy::IRaceRewardService& _reward;
  IGameService& _game;
  traffic::ITrafficFactory& _traffic;
  world::ILevelRoadService& _road;
  ads_analytics::SwitchableAdsDecorator& _ads;
  core::IInternetAccessCheckService& _internet;
  core::ILoadingCurtain& _curtain;
  ILoadConductorService& _conductor;
  engine::World& _world;
};

/// `Self` is the state as others enter it.
template <class Self, RaceKind Kind = RaceKind{}>
class SetUp final : public core::IPayloadedState<int> {
 public:
  explicit SetUp(RaceSetUp& setUp) : _setUp(setUp) {}
  void Enter(int level) override { _setUp.Begin(level, Kind); }

 private:
  RaceSetUp& _setUp;
};

}  // namespace LevelStates
}  // namespace flow
