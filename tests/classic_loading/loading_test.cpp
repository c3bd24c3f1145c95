// Tests what a loading screen shows of the next level and what it offers.
#include <gtest/gtest.h>

#include "app/game.h"
#include "classic/bikes/car_storage.h"
#include "classic/heist/heist_manager.h"
#include "classic/levels/cyber_manager.h"
#include "classic/levels/found_rivals.h"
#include "classic/levels/job_manager.h"
#include "classic/loading/level_loader.h"
#include "classic/loading/loading_screen.h"
#include "classic/loading/road_map.h"
#include "classic/loading/try_new_car.h"
#include "classic/scenes/scenes.h"
#include "data/firebase_parameters.h"
#include "engine/device/input.h"
#include "engine/log.h"
#include "engine/ui/button.h"
#include "garage/moto_icon.h"

namespace classic {
namespace {

// Draws the level loader in a game that is never started as a whole, so each test drives the
// services itself. A test picks a level through a manager, starts a loading screen and reads its
// road signs or its offer of a bike. Levels, the played job and the offer counter live in the
// game's services, which the tests share with the screen. The level has to run before the screen
// starts, as the signs are expected to match it. An error in the log fails the test.
struct Loading : testing::Test {
  engine::log::Capture log;
  engine::Input input;
  app::Game game{{.assets = "assets", .scene = "ClassicSplash"}};
  engine::Container& services = game.services;
  LevelLoader* loader = nullptr;
  JobManager* jobs = nullptr;
  PlayedLevel* played = nullptr;

  void SetUp() override {
    services.AddInstance(input);
    loader = &*game.world.Create("Loading", DrawLevelLoader).Get<LevelLoader>();
    loader->object.SetActive(true);
    jobs = &services.Get<JobManager>();
    played = &services.Get<PlayedLevel>();
  }
  void TearDown() override { EXPECT_EQ(log.Errors(), ""); }

  /// Returns the signs beside the road on the loading screen, from start to finish.
  std::string Signs(UILoadingScreen& screen) {
    // The road is read only after the loader has started for the current job. A plate adds its
    // text and a space, the gate adds no space, so a road without one ends in a blank, as in "1 2
    // ".
    screen.StartLoader();
    const LoadingStartFinishSetter& road = *screen.startFinish;
    std::string signs;
    for (const auto& plate : road.plates)
      if (plate->object.IsActiveItself()) signs += plate->figure->text + " ";
    if (road.siren->object.IsActiveItself()) signs += "police ";
    return signs + (road.gate->object.IsActiveItself() ? "gate" : "");
  }
};

TEST_F(Loading, the_road_shows_the_level_the_next_one_and_what_waits_there) {
  const auto campaign = [&](int level) {
    // Levels count from 0 but the signs from 1, so level 7 shows 8 and, for the next one, 9.
    jobs->RunLevel(jobs->GetLevel(level));
    return Signs(*loader->simpleLoader);
  };
  EXPECT_EQ(campaign(0), "1 2 ");
  EXPECT_EQ(campaign(7), "8 9 police ");
  const int last = jobs->TotalLevels();
  const std::string police = jobs->GetLevel(last - 1).HasPolice() ? "police " : "";
  EXPECT_EQ(campaign(last - 1), std::to_string(last) + " " + police + "gate")
      << "the last level announces no next one";
  auto& heist = services.Get<HeistManager>();
  // The kind of game is set by hand, since the test skips the menu that leads there.
  played->GameType = GameType::Heist;
  heist.RunLevel(heist.GetLevel());
  EXPECT_EQ(Signs(*loader->heistLoader), "1 2 3 police gate");
  auto& cyber = services.Get<CyberManager>();
  played->GameType = GameType::Cyber;
  cyber.RunLevel(cyber.GetLevel());
  EXPECT_EQ(Signs(*loader->cyberLoader), "1 gate");
  cyber.SetProgress(99);
  cyber.RunLevel(cyber.GetLevel());
  // The plate is still active but has no text, so only its separating space stands before the
  // gate.
  EXPECT_EQ(Signs(*loader->cyberLoader), " gate") << "after the last level any road may come";
}

TEST_F(Loading, some_rivals_have_no_name_of_their_own_yet) {
  auto& rivals = services.Get<FoundRivals>();
  int nameless = 0;
  for (int search = 0; search < 100; ++search) {
    rivals.Find(3);
    for (const RaceModeEnemy& rival : rivals.All())
      nameless += rival.Name.starts_with("Player") && rival.Name.size() >= 10;
  }
  // The names are drawn by chance, so the test accepts a range of 6 to 74 instead of one figure.
  EXPECT_GT(nameless, 5);
  EXPECT_LT(nameless, 75);
}

TEST_F(Loading, offers_a_bike_to_try_every_few_levels) {
  UILoadingScreen& screen = *loader->simpleLoader;
  TryNewCarRenderer& offer = *screen.tryNewCar;
  const auto& parameters = services.Get<game::legacy::FirebaseParameters>();
  // Counts loads up to and including the one that shows an offer, which holds the loading back
  // until it is answered. The limit of 100 ends the loop if no offer comes.
  const auto levelsToNextOffer = [&] {
    int levels = 0;
    do {
      jobs->RunLevel(jobs->GetLevel(0));
      screen.StartLoader();
      ++levels;
    } while (screen.CanLoad() && levels < 100);
    return levels;
  };
  EXPECT_EQ(levelsToNextOffer(), parameters.TryRandomCarLevelCounterMin);
  offer.tryButton->Clicked();
  EXPECT_TRUE(screen.CanLoad());
  // Accepting lends the bike to this job only through the played level. The dereference below
  // needs this assertion first.
  ASSERT_TRUE(played->CurrentJob.bike);
  const CarStorage& storage = services.Get<CarStorage>();
  EXPECT_NE(*played->CurrentJob.bike, storage.Selected().Type);

  auto& settings = services.Get<engine::SettingsStore>();
  // Both ends of the int range would break a counter that is trusted blindly. An offer must still
  // come within the usual maximum.
  for (const int odd : {INT_MIN, INT_MAX}) {
    settings.SetInt("TryRandomCarLevelCounter", odd);
    EXPECT_LE(levelsToNextOffer(), parameters.TryRandomCarLevelCounterMax) << "a damaged save";
    offer.skipButton->Clicked();
  }
  const int next = levelsToNextOffer();
  EXPECT_GE(next, parameters.TryRandomCarLevelCounterMin);
  EXPECT_LE(next, parameters.TryRandomCarLevelCounterMax);
  // Nobody answers this last offer. The frames run one second past its patience so that it expires
  // by itself.
  for (float time = 0; time < offer.patience + 1; time += engine::Time::RealDelta())
    game.world.Frame(false);
  EXPECT_TRUE(screen.CanLoad()) << "without an answer, the player rides the own bike";
  EXPECT_FALSE(played->CurrentJob.bike);
  EXPECT_EQ(game.world.FindAll<game::MotoIcon>(true).size(), 1) << "earlier pictures are gone";
}

}  // namespace
}  // namespace classic
