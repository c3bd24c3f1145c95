// The whole game with its services and its scene. Runs with or without a screen.
//
//   Game game({.assets = …, .data = …});
//   game.services.AddInstance(window);        // only if there is a window
//   game.Start();
//   while (…) game.world.Frame();
#pragma once
#include <filesystem>
#include <optional>

#include "engine/container/container.h"
#include "engine/content/content_catalogue.h"
#include "engine/content/resources.h"
#include "engine/device/facts.h"
#include "engine/device/network.h"
#include "engine/device/save_folder.h"
#include "engine/device/settings_store.h"
#include "engine/render/model.h"
#include "engine/scene/world.h"
#include "engine/sdk/ads.h"
#include "engine/sdk/publisher_sdk.h"
#include "engine/sdk/texts.h"

#include "save/data_provider.h"
#include "start/load_progress.h"

namespace app {

struct GameSetup {
  std::filesystem::path assets;  // if empty, the folder beside the program
  std::filesystem::path data;    // folder of the saved games; if empty, nothing is saved
  std::optional<int> level;      // starts this level at once; if not set, continues the saved game
  std::string trial = {};  // name of a level in assets/levels/trials, which is started at once
  bool hasNetwork = true;
  std::string scene = {};  // scene that is opened first; if empty, the game starts as usual
  std::filesystem::path remoteValues = {};  // file with values that replace the remote values
  // Called if another window has already opened the game with the same saves. Waits until that
  // window is closed. If this is not set, the new game runs but saves nothing.
  engine::SaveFolder::Wait wait = {};
};

class Game {
 public:
  static constexpr const char* Version = "1.11.0";

  explicit Game(const GameSetup& setup);
  Game(const Game&) = delete;

  /// Creates the services that are needed from the start, and enters the game's first state.
  void Start();

  engine::SaveFolder saves;
  engine::SettingsStore settings;
  engine::Resources resources;
  engine::ContentCatalogue catalogue;
  engine::ModelLibrary models;
  engine::DeviceFacts device;
  engine::AppFacts app;
  engine::Network network;
  engine::Texts texts;
  engine::PublisherSdk sdk;
  engine::Ads ads;
  game::legacy::DataProvider olderFiles;
  game::GameStates::AskedRace askedRace;

  engine::Container services;
  engine::World world;  // is the last field, because it must be destroyed before the services

 private:
  void BeginIn(const std::string& scene);
  void AskForTrial(const std::string& name);
};

}  // namespace app
