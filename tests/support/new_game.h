// Provides a new player and all services of the game, but does not start it. For tests of single
// services.
#pragma once
#include <gtest/gtest.h>

#include "app/game.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/log.h"
#include "save/analytics_data.h"
#include "save/new_player.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "save/save_load_service.h"

namespace test {

struct NewGame : testing::Test {
  engine::log::Capture log;
  app::Game game;
  game::PlayerData& player;
  game::StaticDataTables& data;

  explicit NewGame(const std::filesystem::path& folder = {})
      : game({.assets = "assets", .data = folder}),
        player(MakePlayer()),
        data(Get<game::StaticDataService>().Tables()) {}

  template <class Service>
  Service& Get() {
    return game.services.Get<Service>();
  }

  /// Returns the last save.
  game::PlayerData Saved() {
    return engine::FromJson<game::PlayerData>(
        game.settings.GetText(game::SaveLoadService::ProgressKey), "save");
  }
  bool IsAllSaved() {
    return game.settings.GetText(game::SaveLoadService::ProgressKey) == engine::ToJson(player);
  }

  /// Returns what was reported to the publisher since the last call, one report a line.
  std::string Reports() {
    std::string reports;
    for (const auto& line : log.lines)
      if (line.text.starts_with("Event: ")) reports += line.text.substr(7) + "\n";
    log.lines.clear();
    return reports;
  }

 private:
  game::PlayerData& MakePlayer() {
    auto& progress = Get<game::PersistenceProgressService>();
    progress.SetPlayer(std::make_unique<game::PlayerData>(Get<game::NewPlayer>().Create()));
    progress.SetAnalytics(std::make_unique<game::AnalyticsData>("somebody"));
    return progress.Player();
  }
};

/// Returns the text of the error that `operation` throws, or an empty text if it throws none.
template <class Operation>
std::string ErrorOf(Operation operation) {
  try {
    operation();
    return "";
  } catch (const std::exception& error) {
    return error.what();
  }
}

}  // namespace test
