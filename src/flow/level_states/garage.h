// Where every visit to a level begins: time runs, the scene is heard, and the player's bike is
// known to the garage. Then comes the lobby, if it is asked for: the bike on its stand at the start
// of the level that will be ridden, and the HUD with the start button over it. The curtain rises
// when bike and rider stand there.
//
//   co_await _levelMachine.EnterAsync<LevelStates::Garage>({.Level = level, .IsShowShop = false});
//
// The race's own states follow: at once, or when the player presses START.
#pragma once
#include "content/game_factory.h"
#include "core/state_machine.h"
#include "core/states.h"

namespace engine {
class Ads;
}

namespace game {

class GarageService;
class IAdsService;
class ILoadingCurtain;
class MusicService;
class PersistenceProgressService;
class RedWallService;
class RunLevelService;
class StaticDataService;

namespace LevelStates {

class Garage : public IPayloadedStateAsync<GarageConfiguration> {
 public:
  using Configuration = GarageConfiguration;

  Garage(GameFactory& factory, GarageService& garage, StaticDataService& staticData,
         PersistenceProgressService& progress, MusicService& music, RedWallService& walls,
         ILoadingCurtain& curtain, IAdsService& ads, engine::Ads& panel, RunLevelService& runs,
         engine::World& world)
      : _factory(factory),
        _garage(garage),
        _staticData(staticData),
        _progress(progress),
        _music(music),
        _walls(walls),
        _curtain(curtain),
        _ads(ads),
        _panel(panel),
        _runs(runs),
        _world(world) {}

  engine::Task<> EnterAsync(Configuration configuration) override;
  /// The stand stays until the player's bike takes its place.
  void Exit() override;

 private:
  engine::Task<> OpenLobby(int level);
  /// A bike that is not on the device cannot stand there.
  void ChooseBikeThatIsThere();
  void HideWalls();
  void PlaceCamera(engine::Vector3 bike);

  GameFactory& _factory;
  GarageService& _garage;
  StaticDataService& _staticData;
  PersistenceProgressService& _progress;
  MusicService& _music;
  RedWallService& _walls;
  ILoadingCurtain& _curtain;
  IAdsService& _ads;
  engine::Ads& _panel;
  RunLevelService& _runs;
  engine::World& _world;
  int _visit = 0;  // counted, so that one that is over builds nothing any more
};

/// Nothing happens: a level is being left.
class Idle final : public IState {
 public:
  void Enter() override {}
};

}  // namespace LevelStates
}  // namespace game
