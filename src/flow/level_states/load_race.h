// Turns a run into a running race: the gate at its end, the HUD, the traffic. The race loop
// follows. Levels without a duel come here at once, and their run is built here.
#pragma once
#include "core/game_state_machine.h"
#include "engine/scene/ref.h"
#include "flow/level_loader.h"

namespace game {

class IGameService;
class IInternetAccessCheckService;
class ILoadConductorService;
class IRaceRewardService;
class IRunLevelService;
class IStaticDataService;
class ITrafficFactory;
class RaceBeginning;
class SwitchableAdsDecorator;
struct ScriptableAccident;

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
  RaceSetUp(LevelStateMachine& machine, RaceBeginning& beginning, IRunLevelService& runs,
            IGameFactory& factory, ILevelDescriptionService& levels,
            IPersistenceProgressService& progress, IStaticDataService& staticData,
            IRaceRewardService& reward, IGameService& game, ITrafficFactory& traffic,
            ILevelRoadService& road, SwitchableAdsDecorator& ads,
            IInternetAccessCheckService& internet, ILoadingCurtain& curtain,
            ILoadConductorService& conductor, engine::World& world)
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
  void CreateFinish(const ScriptableAccident& level, bool isRecorded);
  engine::Task<> CreateHud(int level, RaceHint hint);
  engine::Task<> CheckInternetAccess();

  /// Races before the first lobby lead nowhere but to the next race.
  bool HasGarage() const;

  LevelStateMachine& _machine;
  RaceBeginning& _beginning;
  IRunLevelService& _runs;
  IGameFactory& _factory;
  ILevelDescriptionService& _levels;
  IPersistenceProgressService& _progress;
  IStaticDataService& _staticData;
  IRaceRewardService& _reward;
  IGameService& _game;
  ITrafficFactory& _traffic;
  ILevelRoadService& _road;
  SwitchableAdsDecorator& _ads;
  IInternetAccessCheckService& _internet;
  ILoadingCurtain& _curtain;
  ILoadConductorService& _conductor;
  engine::World& _world;
};

/// `Self` is the state as others enter it.
template <class Self, RaceKind Kind = RaceKind{}>
class SetUp final : public IPayloadedState<int> {
 public:
  explicit SetUp(RaceSetUp& setUp) : _setUp(setUp) {}
  void Enter(int level) override { _setUp.Begin(level, Kind); }

 private:
  RaceSetUp& _setUp;
};

}  // namespace LevelStates
}  // namespace game
