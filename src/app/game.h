// The whole game: everything it stands on, its services, and the scene. It runs with or without a
// screen.
//
//   Game game({.assets = …, .data = …});
//   game.services.AddInstance(window);        // what only some runs have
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
#include "engine/sdk/analytics.h"
#include "engine/sdk/publisher_sdk.h"
#include "engine/sdk/texts.h"

#include "save/data_provider.h"
#include "start/load_progress.h"

namespace app {

struct GameSetup {
  std::filesystem::path assets;  // none: those beside the program
  std::filesystem::path data;    // where progress is kept; none: nowhere
  std::optional<int> level;      // its race begins at once; none: where the player left off
  std::string trial = {};        // the same for one of assets/levels/trials
  bool hasNetwork = true;
  std::string scene = {};                   // opened first; none: the game as it ships
  std::filesystem::path remoteValues = {};  // a file; none: those of the settings
};

class Game {
 public:
  static constexpr const char* Version = "1.11.0";

  explicit Game(const GameSetup& setup);
  Game(const Game&) = delete;

  /// Makes the eager services and enters the first state.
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
  engine::Analytics analytics;
  game::legacy::DataProvider olderFiles;
  game::GameStates::AskedRace askedRace;

  engine::Container services;
  engine::World world;  // ends first, and the services with it

 private:
  void BeginIn(const std::string& scene);
  void AskForTrial(const std::string& name);
};

}  // namespace app
