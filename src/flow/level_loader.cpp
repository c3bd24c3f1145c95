/*
 * Brings a level to the point where a race or the lobby can begin. LoadScene loads the scene and
 * builds its world, while ClearScene resets the scene that is already there. Both enter GameLoop
 * before the garage, and a race state is entered only after the garage. The lobby paths run
 * through Try, which offers a retry if loading fails, whereas Load and Restart leave errors to
 * their caller.
 */
#include "flow/level_loader.h"

#include "ads_analytics/send_analytic_service.h"
#include "content/game_factory.h"
#include "content/i_loading_curtain.h"
#include "content/preload_list.h"
#include "content/scene_loader.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "data/item_static_data.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "data/static_data_service.h"
#include "engine/log.h"
#include "engine/scene/scene.h"
#include "flow/level_states/garage.h"
#include "race/race.h"
#include "road/level_road_service.h"
#include "road/red_wall_service.h"
#include "road/rhd_flipper.h"
#include "save/analytics_data.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "ui/window_service.h"

namespace game {

engine::Task<> LevelLoader::Load(int level, StateName race) {
  co_await LoadScene(level);
  co_await EnterGarage(level, false);
  _levelMachine.EnterByName(race, level);
  CountLoading();
}

// ClearScene has already passed through the garage, so the race state can follow at once.
engine::Task<> LevelLoader::Restart(int level, StateName race) {
  co_await ClearScene(level);
  _levelMachine.EnterByName(race, level);
}

void LevelLoader::LoadLobby(int level) {
  Try(level, Lobby(level), engine::KeyOf<GameStates::LoadGarage>());
}

engine::Task<> LevelLoader::Lobby(int level) {
  co_await LoadScene(level);
  co_await EnterGarage(level, true);
  CountLoading();
  CountLobby();
  _analytics.ThirdFinalWindow();
}

// The scene can be reused only for the current level. A retry also goes through LoadGarage, so it
// loads everything anew instead of trusting a half-cleared scene.
void LevelLoader::ReopenLobby(int level) {
  if (_progress.Player().Progress.CurrentLevelId != level)
    return void(_gameMachine.Enter<GameStates::LoadGarage>(level));
  Try(level, LobbyHere(level), engine::KeyOf<GameStates::LoadGarage>());
}

engine::Task<> LevelLoader::LobbyHere(int level) {
  co_await ClearScene(level);
  CountLoading();
  CountLobby();
  co_await EnterGarage(level, true);
}

void LevelLoader::Try(int level, engine::Task<> loading, StateName again) {
  Await(level, std::move(loading), again).Forget();
}

// Takes over the task and waits for it. On failure the curtain stays up with a warning, whose
// callback enters the state `again` with the same level.
engine::Task<> LevelLoader::Await(int level, engine::Task<> loading, StateName again) {
  try {
    co_await loading;
  } catch (const engine::Gone&) {
    // Gone passes through without a warning or a retry.
    throw;
  } catch (const std::exception& error) {
    engine::log::Error("The level could not be loaded: {}", error.what());
    _curtain.Show();
    // Copies level and again, because the callback can run after this coroutine has ended.
    _curtain.ShowBrokenLevelWarning(
        [this, level, again] { _gameMachine.EnterByName(again, level); });
  }
}

// --- the two ways to a scene without a race

engine::Task<> LevelLoader::LoadScene(int level) {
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
  // Set only after the scene has loaded. If fetching or loading throws, the old number remains,
  // and ReopenLobby compares against it.
  _progress.Player().Progress.CurrentLevelId = level;
  co_await BuildWorld(level);
}

// Leaves the road and walls as BuildWorld set them, so `level` must be the level already loaded.
// ReopenLobby checks this; Restart relies on its caller.
engine::Task<> LevelLoader::ClearScene(int level) {
  _curtain.Show();
  _progress.Player().Progress.CurrentLevelId = level;
  _race.Clear();
  _windows.CleanUp();
  co_await _factory.CreateEnemySpawner(_world.FindByName("MainScripts"));
  // Must precede the garage: leaving GameLoop puts the level machine into Idle, which would
  // replace a level state entered earlier.
  _gameMachine.Enter<GameStates::GameLoop>();
  co_await EnterGarage(level, false);
}

engine::Task<> LevelLoader::EnterGarage(int level, bool opensLobby) {
  return _levelMachine.EnterAsync<LevelStates::Garage>(
      LevelStates::GarageConfiguration{.Level = level, .IsShowShop = opensLobby});
}

void LevelLoader::ShowCurtain() {
  constexpr float FirstProgress = 0.15f;
  // CountLobby raises this count only after LoadScene, so the first lobby still finds 0 here and
  // gets the special curtain.
  if (_progress.Analytics().GarageOpenCount != 0) return _curtain.Show();
  _curtain.ShowFirst();
  _curtain.ShowProgress(FirstProgress);
}

engine::Task<> LevelLoader::BuildWorld(int level) {
  const auto& description = _levels.ForLevel(level);
  co_await _factory.CreateEnemySpawner(_world.FindByName("MainScripts"));
  const auto roads = _world.FindByName("GeneratedRoads");
  // A scene without "GeneratedRoads" gets an empty chain of roads.
  _road.Initialize(roads ? roads->GetAllInChildren<RoadPath>() : RoadChain());
  _road.Describe(description);
  _gameMachine.Enter<GameStates::GameLoop>();
  _walls.Build(static_cast<float>(description.StartDistance), description.LevelLength);
  _walls.Set(description.LineCount);
  if (!description.HasRedWall) _walls.Disable();
}

void LevelLoader::CountLoading() {
  auto& analytics = _progress.Analytics();
  // Compares the old value: the first loading sees 0, stores 1 and reports the start of the game;
  // the second sees 1 and returns.
  if (analytics.LevelLoadingCount++ > 0) return;
  _analytics.GameStarted();
  analytics.GarageOpenedPlace = GarageOpenPlaceId::FirstOpen;
}

void LevelLoader::CountLobby() {
  ++_progress.Analytics().GarageOpenCount;
  _analytics.GarageShowed();
}

}  // namespace game
