// Runs the whole game from its first state on, without a screen and as fast as possible.
//
//   WholeGame game({.level = 3});
//   ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
//   game.Press("GameHud/Pause");
#pragma once
#include <gtest/gtest.h>

#include <algorithm>
#include <functional>

#include "app/game.h"
#include "app/pilot.h"
#include "content/game_factory.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "data/level_static_data.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/device/input.h"
#include "engine/log.h"
#include "engine/scene/scene.h"
#include "engine/ui/interface.h"
#include "race/race.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "save/save_load_service.h"

namespace game {

struct Setup {
  std::optional<int> level = 0;  // level to start; if not set, continues the saved game
  bool hasPilot = false;
  bool hasNetwork = true;
  std::string scene = {};      // scene that is opened first; if empty, the game starts as usual
  bool hasLobby = false;       // if false, races follow each other without the lobby
  std::filesystem::path data;  // folder for saved games; if empty, nothing is saved
  double frameRate = 60;       // frames a second
  /// Changes the stored settings before the game starts.
  std::function<void(engine::SettingsStore&)> settings = nullptr;
  /// Changes the values from Balance.json before the game starts.
  std::function<void(BalanceStaticData&)> rules;
  /// Changes the data of the level.
  std::function<void(ScriptableAccident&)> change;
  /// Changes the player's data right after it has loaded.
  std::function<void(PlayerData&)> player;
};

struct WholeGame {
  engine::log::Capture log;
  app::Game game;
  engine::Input input;
  std::optional<app::Pilot> pilot;
  GameFactory& factory;
  Race& race;
  LevelStateMachine& levelMachine;

  explicit WholeGame(Setup setup = {})
      : game({.assets = "assets",
              .data = setup.data,
              .hasNetwork = setup.hasNetwork,
              .scene = setup.scene}),
        factory(Get<GameFactory>()),
        race(Get<Race>()),
        levelMachine(Get<LevelStateMachine>()) {
    engine::Time::SetFrameRate(setup.frameRate);
    game.services.AddInstance(input);
    if (setup.settings) setup.settings(game.settings);
    if (!setup.hasLobby)
      Get<StaticDataService>().Tables().balance->Gameplay.FirstGarageAppearance = 1000000;
    if (setup.rules) setup.rules(*Get<StaticDataService>().Tables().balance);
    if (setup.change)
      setup.change(*Get<StaticDataService>().Tables().levels.Find(setup.level.value_or(0)));
    Get<PersistenceProgressService>().Loaded.Add(this, [this, setup] {
      if (setup.level) Player().Progress.Level = *setup.level;
      if (setup.player) setup.player(Player());
    });
    game.Start();
    if (setup.hasPilot) pilot.emplace(game.services);
  }

  template <class Service>
  Service& Get() {
    return game.services.Get<Service>();
  }
  PlayerData& Player() { return Get<PersistenceProgressService>().Player(); }
  /// Returns the last save.
  PlayerData Saved() {
    return engine::FromJson<PlayerData>(game.settings.GetText(SaveLoadService::ProgressKey),
                                        "save");
  }

  // --- time
  void Frame(bool isDrawn = false) {
    if (pilot) pilot->Act();
    input.NextFrame();
    Interface().TakeInput(input);
    game.world.Frame(isDrawn);
  }
  void Run(double seconds) {
    for (double left = seconds; left > 0; left -= engine::Time::RealDelta()) Frame();
  }
  /// Runs until the condition is true. Returns false if that takes too long.
  template <class Condition>
  bool RunUntil(Condition condition, double longest = 30) {
    for (double left = longest; left > 0; left -= engine::Time::RealDelta()) {
      if (condition()) return true;
      Frame();
    }
    return condition();
  }
  template <class State>
  bool RunUntilIn(double longest = 30) {
    return RunUntil([this] { return levelMachine.IsIn<State>(); }, longest);
  }

  // --- the screen
  engine::Interface& Interface() { return game.world.System<engine::Interface>(); }
  /// Returns where the button is on the screen. Returns none if the player cannot press it now.
  std::optional<engine::Vector2> Find(std::string_view button) {
    for (const auto& thing : Interface().Touchables())
      if (thing.isInteractable && thing.path.ends_with(button)) return thing.at;
    return {};
  }
  /// Waits for the button and taps it. Returns false if it did not appear in time.
  bool Press(std::string_view button, double longest = 10) {
    const auto takesTap = [&] {
      return std::ranges::any_of(Interface().Touchables(), [&](const auto& thing) {
        return thing.isInteractable && thing.path.ends_with(button) && Interface().TakesTap(thing);
      });
    };
    if (!RunUntil(takesTap, longest)) return false;
    input.Press(*Find(button));
    Frame();
    input.Release();
    Frame();
    return true;
  }
  /// Counts the objects whose name begins with `name`.
  int Count(std::string_view name) const {
    int count = 0;
    for (const auto& scene : game.world.Scenes())
      for (const auto* root : scene->Roots()) count += Count(*root, name);
    return count;
  }

  /// Lists all buttons that can be pressed now, for messages of failed tests.
  std::string Buttons() {
    std::string all;
    for (const auto& thing : Interface().Touchables()) all += thing.path + "\n";
    return all;
  }

 private:
  static int Count(const engine::SceneObject& object, std::string_view name) {
    int count = object.name.starts_with(name) && !object.IsDying();
    for (const auto* child : object.Children()) count += Count(*child, name);
    return count;
  }
};

}  // namespace game
