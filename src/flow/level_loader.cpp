#include "flow/level_loader.h"

#include "ads_analytics/send_analytic_service.h"
#include "content/game_factory.h"
#include "content/i_loading_curtain.h"
#include "content/preload_list.h"
#include "content/scene_loader.h"
#include "core/game_state_machine.h"
#include "data/item_static_data.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "data/static_data_service.h"
#include "engine/log.h"
#include "engine/scene/scene.h"
#include "flow/game_states/game_loop.h"
#include "flow/level_states/garage.h"
#include "race/race.h"
#include "road/level_road_service.h"
#include "road/red_wall_service.h"
#include "road/rhd_flipper.h"
#include "save/analytics_data.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void LevelLoader::OpenRace(int level, StateName race, StateName again) {
  Open(level, LoadRace(level, race), again);
}

void LevelLoader::OpenLobby(int level, StateName again) {
  Open(level, LoadLobby(level), again);
}

void LevelLoader::Open(int level, engine::Task<> loading, StateName again) {
  LoadOrOfferRetry(_curtain, std::move(loading), [this, level, again] {
    _gameMachine.EnterByName(again, level);
  }).Forget();
}

engine::Task<> LevelLoader::LoadRace(int level, StateName race) {
  co_await Load(level);
  co_await _levelMachine.EnterAsync<LevelStates::Garage>(
      LevelStates::Garage::Configuration{.Level = level, .IsShowShop = false});
  _levelMachine.EnterByName(race, level);
  CountLoading();
}

engine::Task<> LevelLoader::LoadLobby(int level) {
  co_await Load(level);
  co_await _levelMachine.EnterAsync<LevelStates::Garage>(
      LevelStates::Garage::Configuration{.Level = level, .IsShowShop = true});
  CountLoading();
  ++_progress.Analytics().GarageOpenCount;
  _analytics.GarageShowed();
  _analytics.ThirdFinalWindow();
}

engine::Task<> LevelLoader::Load(int level) {
  ShowCurtain();
  _factory.CleanUp();
  co_await _factory.WarmUp();
  _mirror.EnableRhdIfNeed();
  const MotoTypeId bike = _progress.Player().Moto.Selected;
  co_await _sceneLoader.Fetch(_staticData.ForCar(bike).Prefab, &_curtain);
  co_await _sceneLoader.LoadForce(_levels.ForLevel(level).SceneName, &_curtain);
  _race.Clear();
  // Downloads content for later levels. The classic game needs no downloads.
  if (level != GuestLevel) _preloading.PreloadDependency(level).Forget();
  _progress.Player().Progress.CurrentLevelId = level;
  co_await BuildWorld(level);
}

void LevelLoader::ShowCurtain() {
  constexpr float FirstProgress = 0.15f;
  if (_progress.Analytics().GarageOpenCount != 0) return _curtain.Show();
  _curtain.ShowFirst();
  _curtain.ShowProgress(FirstProgress);
}

engine::Task<> LevelLoader::BuildWorld(int level) {
  const auto& description = _levels.ForLevel(level);
  co_await _factory.CreateEnemySpawner(_world.FindByName("MainScripts"));
  const auto roads = _world.FindByName("GeneratedRoads");
  _road.Initialize(roads ? roads->GetAllInChildren<RoadPath>() : RoadChain());
  _road.Describe(description);
  _gameMachine.Enter<GameStates::GameLoop>();
  _walls.Build(static_cast<float>(description.StartDistance), description.LevelLength);
  _walls.Set(description.LineCount);
  if (!description.HasRedWall) _walls.Disable();
}

void LevelLoader::CountLoading() {
  auto& analytics = _progress.Analytics();
  if (analytics.LevelLoadingCount++ > 0) return;
  _analytics.GameStarted();
  analytics.GarageOpenedPlace = GarageOpenPlaceId::FirstOpen;
}

engine::Task<> LoadOrOfferRetry(ILoadingCurtain& curtain, engine::Task<> loading,
                                std::function<void()> again) {
  try {
    co_await loading;
  } catch (const engine::Gone&) {
    throw;
  } catch (const std::exception& error) {
    engine::log::Error("The level could not be loaded: {}", error.what());
    curtain.Show();
    curtain.ShowBrokenLevelWarning(std::move(again));
  }
}

}  // namespace game
