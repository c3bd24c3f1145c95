// The first state of every level. Prepares the level. If IsShowShop is true, also opens the lobby,
// with the player's bike on its stand and a start button.
//
//   co_await _levelMachine.EnterAsync<LevelStates::Garage>({.Level = level, .IsShowShop = false});
//
// The race follows either at once or when the player presses START.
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
class IWindowService;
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
         IWindowService& windows, engine::World& world)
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
        _windows(windows),
        _world(world) {}

  engine::Task<> EnterAsync(Configuration configuration) override;
  /// Closes the lobby. The stand with its copy of the bike stays visible until the bike for the
  /// race is ready.
  void Exit() override;

 private:
  engine::Task<> OpenLobby(int level);
  /// Selects the first bike if the selected bike is not downloaded.
  void SelectDownloadedBike();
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
  IWindowService& _windows;
  engine::World& _world;
  int _visit = 0;  // number of this visit to the lobby; objects of older visits are deleted
};

/// A state that does nothing. Used while a level is being left.
class Idle final : public IState {
 public:
  void Enter() override {}
};

}  // namespace LevelStates
}  // namespace game
