// A player of the classic game for tests, with an empty folder for saved games and a clock that the
// test can change.
#pragma once
#include <gtest/gtest.h>

#include "classic/purse/archive.h"
#include "classic/purse/player_stats.h"
#include "classic/rules/tickets.h"
#include "core/date_providers.h"
#include "engine/log.h"
#include "save/persistence_progress_service.h"
#include "support/folder.h"

namespace classic::test {

using namespace ::test;  // makes the helpers of all tests available, such as Folder

struct Clock final : game::IDateProvider {
  engine::Date now{2026, 3, 10, 12};
  engine::Date Date() override { return now; }
  void Pass(double hours) { now = now.PlusSeconds(3600 * hours); }
};

struct Player : testing::Test {
  engine::log::Capture log;
  const Folder place;
  Clock clock;
  game::PersistenceProgressService live;
  const Tickets_FB tickets;

  /// The services of the classic game. They are created again at each start of the game.
  struct Launch {
    engine::SaveFolder saves;
    game::legacy::DataProvider files;
    engine::SettingsStore settings;
    Archive archive;
    PlayerStats stats;

    explicit Launch(Player& player)
        : saves(player.place.path),
          files(saves),
          settings(saves),
          archive(files, settings),
          stats(archive, player.tickets, player.clock, player.live) {}
  };
  std::unique_ptr<Launch> now = std::make_unique<Launch>(*this);

  void Restart() {
    now.reset();
    now = std::make_unique<Launch>(*this);
  }
};

}  // namespace classic::test
