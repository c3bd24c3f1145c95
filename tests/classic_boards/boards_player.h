// Provides a player and simulated rivals for tests of the leaderboards. The test controls the clock
// and the connection.
#pragma once
#include "classic/boards/internet_imitation.h"
#include "classic/boards/local_platform.h"
#include "classic/boards/record_service.h"
#include "classic/boards/simulated_users.h"
#include "classic/boards/tourney_clock.h"
#include "classic/purse/gifts.h"
#include "classic/rivals/rivals.h"
#include "classic/tourney/tourney.h"
#include "classic_purse/player.h"
#include "data/firebase_parameters.h"
#include "engine/content/resources.h"
#include "engine/device/network.h"
#include "engine/scene/scene.h"

namespace classic::test {

struct EverybodysClock final : TourneyClock {
  engine::Date now{2026, 3, 1};
  bool isUnsure = false;
  engine::Date Date() override { return now; }
  bool IsUnsure() override { return isUnsure; }
  void Pass(double hours) { now = now.PlusSeconds(3600 * hours); }
};

struct BoardsPlayer : Player {
  std::optional<engine::World> world;
  engine::Resources resources{engine::Resources::FindFolder()};
  game::legacy::FirebaseParameters parameters{{std::vector<float>(50, 2000), {}}};
  EverybodysClock utc;
  Rivals rivals{resources};
  AndroidUserList users{resources, rivals};
  Leagues leagues{resources, parameters};
  AndroidSocialSettings social;

  /// The services for the leaderboards. They are created again at each start of the game.
  struct Boards {
    engine::Network network;
    AndroidLocalSocialPlatform local;
    InternetImitationSocialPlatform remote;
    TourneyRecordService records;
    EndlessRecordService endless;
    UnlockedPatterns colours;
    Tourney tourney;

    Boards(BoardsPlayer& player, Launch& now, bool isReachable)
        : network(isReachable),
          local(now.settings, player.users, now.stats, player.utc),
          remote(local, network, player.social),
          records(now.settings, remote, now.stats, player.parameters),
          endless(now.settings, remote, now.stats, player.parameters),
          colours(now.archive),
          tourney(now.archive, now.stats, remote, records, player.leagues, player.utc, colours) {}
  };
  std::unique_ptr<Boards> boards;

  BoardsPlayer() {
    now->stats.ChangeNickName("Mira");
    Launch(true);
  }
  /// Starts the program again. Answers that are still on their way are lost with the old world.
  void Launch(bool isReachable) {
    world.emplace();
    boards.reset();
    Restart();
    boards = std::make_unique<Boards>(*this, *now, isReachable);
  }

  /// Runs frames until the task is done, then returns its result.
  template <class T>
  T Await(const engine::Task<T>& task) {
    for (int frame = 0; !task.IsDone() && frame < 60 * 30; ++frame) world->Frame();
    EXPECT_TRUE(task.IsDone()) << "no answer within half a minute";
    return task.Result();
  }
};

}  // namespace classic::test
