// Tests the heist, a run in several stages. Gems that the safe loses stay lost, and only the last
// finish pays.
#include "bike/car_control.h"
#include "bike/health.h"
#include "bike/moto_death.h"
#include "bike/moto_painter.h"
#include "bike/touch_observers.h"
#include "classic/bikes/car_storage.h"
#include "classic/heist/heist_manager.h"
#include "classic/heist/safe.h"
#include "classic/heist/safe_on_board.h"
#include "classic/loading/level_loader.h"
#include "classic/loading/loading_screen.h"
#include "classic/loading/road_map.h"
#include "classic/purse/player_stats.h"
#include "classic/results/result_window.h"
#include "classic/run/run.h"
#include "flow/whole_game.h"
#include "menu/pause_window.h"

namespace classic {
namespace {

TEST(Heist, pays_what_is_left_in_the_safe_only_after_the_last_stage) {
  game::WholeGame game(
      {.hasPilot = true,
       .scene = "ClassicSplash/Heist",
       .settings = [](engine::SettingsStore& settings) { settings.SetInt("LaunchCount", 3); }});
  auto& heist = game.Get<HeistManager>();
  auto& purse = game.Get<PlayerStats>();
  int left = 5000;
  float fastest = 0;  // the bike's top speed in the last stage, m/s
  for (int stage = 0; stage < 3; ++stage) {
    // The number of the stage alone does not show that its ride has begun. The run must also be
    // open again and the race must be going on.
    ASSERT_TRUE(game.RunUntil(
        [&] {
          return heist.CurrentStage == stage && !game.Get<classic::Run>().IsOver() &&
                 game.levelMachine.IsIn<game::LevelStates::RaceLoop>();
        },
        90));
    game.Run(0.5);
    const auto& storage = game.Get<CarStorage>();
    const CarProps& bike = storage.Ridden();
    EXPECT_EQ(bike.Type, game::MotoTypeId::CustomChoperTuning2)
        << "the player rides this bike for the heist";
    EXPECT_EQ(game.race.player->Get<game::MotoPainter>()->material->Get(engine::PaintSlot::Rider),
              storage.ColorOf(bike));
    const float speed = game.race.player->Get<game::CarControl>()->DefaultMaxSpeed;
    // The upgrades made in stage 0 must make the bike of stage 1 faster by at least 1 m/s. In
    // stage 2 it only must not become slower.
    EXPECT_GE(speed, fastest + (stage == 1 ? 1 : 0)) << "upgrades of the player's own bike count";
    fastest = speed;
    // The upgrades go to the selected bike, the player's own, and not to the one ridden in the
    // heist. They show up in the speed of the next stage.
    for (int step = 0; step < 7; ++step)
      game.Get<CarStorage>().UpgradeForFree(storage.Selected(), CarParametr::Speed);
    const auto safe = game.race.player->GetInChildren<Safe>();
    // The safe starts each stage with what the last one left in it, beginning with 5000.
    EXPECT_EQ(safe->CurrentGems, left) << "stage " << stage;
    game.race.player->Get<game::Health>()->ApplyDamage(10);
    EXPECT_LT(safe->CurrentGems, left);
    auto& race = game.Get<game::Race>();
    // A crash in stages 0 and 2 makes two in the whole heist and one in its last stage. The event
    // checked at the end needs both numbers.
    if (stage != 1) race.Crashed(race.player);
    game.Get<classic::Run>().End(GameResult::Win);
    // This is read after the crash and the end of the run, so it includes all gems that the stage
    // has cost.
    left = safe->CurrentGems;
    // The purse must hold less than the safe's gems after stages 0 and 1, and at least as many
    // after stage 2. This also fails if a stage pays too early.
    EXPECT_EQ(purse.RegularCurrency() >= left, stage == 2) << purse.RegularCurrency();
    ASSERT_TRUE(game.RunUntil([&] { return !!game.game.world.Find<ResultWindow>(); }));
    game.Run(0.1);
    constexpr const char* Titles[]{"STAGE 1 CLEARED", "STAGE 2 CLEARED", "WELL DONE"};
    EXPECT_EQ(game.game.world.Find<ResultWindow>()->status->text, Titles[stage]);
    // No stage follows the last one, so there is no curtain to wait for.
    if (stage == 2) break;
    const auto& curtain = *game.Get<LevelLoader>().heistLoader;
    ASSERT_TRUE(game.RunUntil([&] { return curtain.object.IsActive(); }, 30));
    // After the first stage two marks would be wrong: with stage at 0 one mark is lit, and with
    // stage at 1 two are.
    EXPECT_EQ(std::ranges::count_if(curtain.startFinish->ticks,
                                    [](const auto& tick) { return tick->object.IsActive(); }),
              stage + 1)
        << "one lit mark for each stage reached";
  }
  EXPECT_EQ(heist.Progress(), 1);
  // The text ends after the number of deaths, so the fields that follow it may have any value.
  EXPECT_TRUE(std::ranges::any_of(game.log.lines, [](const auto& line) {
    return line.text.find("heist_finish [stage=2, death=1, total_death=2, ") != std::string::npos;
  }));
  EXPECT_FALSE(heist.SavedGems) << "the next heist starts with a full safe";
}

TEST(Heist, the_safe_shows_all_gems_lost_since_the_player_last_saw_it) {
  game::WholeGame game(
      {.hasPilot = true,
       .scene = "ClassicSplash/Heist",
       .settings = [](engine::SettingsStore& settings) { settings.SetInt("LaunchCount", 3); }});
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(90));
  game.Run(1);
  const auto& display = *game.game.world.Find<SafeOnBoard>();
  const auto safe = game.race.player->GetInChildren<Safe>();
  const auto health = game.race.player->Get<game::Health>();
  const auto death = game.race.player->Get<game::MotoDeath>();
  // Both this value and the safe are read anew on each call of the function below. Setting this
  // value again starts a new count of lost gems.
  int before = safe->CurrentGems;
  const auto lost = [&] { return "-" + std::to_string(before - safe->CurrentGems); };
  // The hits are 0.2 seconds apart, so the second one comes while the loss of the first is still
  // shown. The text has to give the sum of both.
  const auto hitTwice = [&] {
    for (int hit = 0; hit < 2; ++hit) {
      health->ApplyDamage(10);
      game.Run(0.2);
    }
  };
  hitTwice();
  EXPECT_EQ(lost(), display.lost->text);
  game.Run(2);
  // Once the text is gone its sum is closed, and the next loss is counted from 0. The value is
  // therefore read again before the fall.
  EXPECT_FALSE(display.lost->IsSeen());

  // It is read before the player dies, so gems that the fall itself costs are part of the expected
  // sum as well.
  before = safe->CurrentGems;
  death->Die();
  game.Run(0.5);
  hitTwice();
  EXPECT_FALSE(display.left->IsSeen()) << "nothing covers the fall";
  ASSERT_TRUE(game.RunUntil([&] { return !death->IsDied(); }, 10));
  // The losses of the fall were hidden while the player lay on the road. They have to appear in
  // one sum soon after the bike stands again.
  game.Run(0.4);
  EXPECT_TRUE(display.lost->IsSeen());
  EXPECT_EQ(lost(), display.lost->text);
  game.Run(2);
  EXPECT_FALSE(display.lost->IsSeen());
  EXPECT_TRUE(display.left->IsSeen());
}

TEST(Heist, if_lost_offers_to_continue_or_to_leave_for_the_menu) {
  game::WholeGame game(
      {.hasPilot = true,
       .scene = "ClassicSplash/Heist",
       .settings = [](engine::SettingsStore& settings) { settings.SetInt("LaunchCount", 3); }});
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(90));
  game.Run(0.5);
  // From here on nobody but the test acts for the player, so the fall and the choice in the
  // results are its own.
  game.pilot.reset();
  const auto display = game.game.world.Find<SafeOnBoard>();
  EXPECT_TRUE(display->stage->IsSeen());
  game.race.player->Get<game::Health>()->ApplyDamage(10);
  // The number is taken before the fall. At the end it must be the same, so neither the fall nor
  // the new start of the stage may cost more gems.
  const int left = game.race.player->GetInChildren<Safe>()->CurrentGems;
  EXPECT_LT(left, 5000);
  game.race.player->Get<game::MotoDeath>()->Die();
  game.Run(0.5);
  game.Get<classic::Run>().End(GameResult::CarTrashed);
  // The player gets the choice some time after the run has ended, so the buttons are waited for.
  ASSERT_TRUE(game.RunUntil([&] { return !!game.Find("/CONTINUE"); }, 10)) << game.Buttons();
  EXPECT_FALSE(display->stage->IsSeen()) << "it would stay behind the results";
  EXPECT_TRUE(game.Find("/MENU")) << game.Buttons();
  ASSERT_TRUE(game.Press("/CONTINUE"));
  // The stage starts again with a new pilot, as the old one was removed before the fall.
  game.pilot.emplace(game.game.services);
  // The old run must be left behind first. Only then does the race loop mean the repeated stage,
  // with its new bike and safe.
  ASSERT_TRUE(game.RunUntil([&] { return !game.Get<classic::Run>().IsOver(); }, 30));
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(30));
  EXPECT_EQ(game.race.player->GetInChildren<Safe>()->CurrentGems, left);
}

TEST(Heist, that_has_begun_is_not_left_by_one_tap) {
  // In stage 0 nothing has been won yet, so one tap leaves. From stage 1 on, the player has to
  // confirm.
  for (const int stage : {0, 1}) {
    SCOPED_TRACE(stage);
    game::WholeGame game(
        {.hasPilot = true,
         .scene = "ClassicSplash/Heist",
         .settings = [](engine::SettingsStore& settings) { settings.SetInt("LaunchCount", 3); }});
    ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(90));
    // The stage is set by hand, which saves riding the first one to its end.
    game.Get<HeistManager>().CurrentStage = stage;
    game.Run(0.5);
    game.pilot.reset();
    // The pilot may have left a button held down, and the taps below must start from a released
    // one.
    game.input.Release();
    const auto isInMenu = [&] { return !!game.Find("PLAY"); };
    // The player first changes their mind and rides on, then pauses again and leaves. This order
    // shows that the question is asked anew after it was declined.
    for (const bool comesBack : {true, false}) {
      game.Interface().PauseRide();
      ASSERT_TRUE(game.Press("/LOBBY")) << game.Buttons();
      // In stage 0 the first tap may already have removed the button, so it is looked up again and
      // pressed only if it is still there.
      if (const auto button = game.Find("/LOBBY")) {  // a double tap asks, too
        game.input.Press(*button);
        game.Frame();
        game.input.Release();
      }
      game.Run(2);
      EXPECT_EQ(isInMenu(), stage == 0);
      // The game is back in the menu, so there is no ride left to resume.
      if (stage == 0) break;
      const auto window = game.game.world.Find<game::PauseWindow>();
      const auto menu = window->menu->Find("LOBBY");
      // The button names the price of a second tap. No gems were lost in this ride, so it is the
      // full safe.
      EXPECT_EQ(menu->GetInChildren<engine::Text>()->text, "LEAVE AND LOSE\n5000 GEMS?");
      ASSERT_TRUE(game.Press(comesBack ? "/RESUME" : "/LOBBY")) << game.Buttons();
      // Who comes back pauses again while the window still closes.
      game.RunUntil([&] { return comesBack && window->IsClosing(); }, 3);
      // After a resume the wait stops as soon as the window begins to close, so the next pause
      // comes during the closing. After leaving, that condition is never met, and the full 3
      // seconds pass for the menu to open.
      EXPECT_EQ(isInMenu(), !comesBack);
    }
    EXPECT_EQ(game.log.Errors(), "");
  }
}

}  // namespace
}  // namespace classic
