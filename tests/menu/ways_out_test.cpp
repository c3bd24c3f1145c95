// Tests the buttons that close small windows during a race. Each must work, and further taps must
// do nothing.
#include "crash/revive_window.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "data/static_data_tables.h"
#include "data/window_static_data.h"
#include "finish/lose_game_window.h"
#include "finish/rival_wins_window.h"
#include "flow/whole_game.h"
#include "save/analytics_data.h"
#include "social/match_making_service.h"
#include "sound/settings_service.h"
#include "ui/info_popup_window.h"
#include "ui/window_service.h"

namespace game {
namespace {

// Starts a race, opens one small window over it, and checks where its buttons lead. Windows come
// either from Open, which asks the window service, or from a state of the level machine that
// brings its own window. TapThrice then sends real touches, and the tests count windows and log
// lines afterwards, since an effect that ran twice shows up there. Many tests let extra time pass
// before counting, to catch late effects.
struct RunningRace : WholeGame {
  explicit RunningRace(Setup setup = {}) : WholeGame(std::move(setup)) {
    EXPECT_TRUE(RunUntilIn<LevelStates::RaceLoop>());
    Run(1.5);  // waits until the loading screen has disappeared
  }
  // Uses the result at once, so the window must load without delay. The frame after it lets the
  // new window start before a test touches it.
  engine::SceneObject& Open(WindowTypeId type) {
    auto& window = *Get<IWindowService>().OpenWindow(type).Result();
    Frame();
    return window;
  }
  /// Taps the button three times, faster than a real finger could.
  void TapThrice(std::string_view button) {
    Run(1);  // waits until the button has stopped moving
    ASSERT_TRUE(RunUntil([&] { return Find(button).has_value(); })) << button << "\n" << Buttons();
    // Found once, so the later taps hit the same point even after the button has gone.
    const engine::Vector2 at = *Find(button);
    for (int tap = 0; tap < 3; ++tap) {
      input.Press(at);
      Frame();
      input.Release();
      Frame();
    }
  }
  // Counts lines, not occurrences: a line that contains the text twice adds one.
  int Count(std::string_view text) {
    int count = 0;
    for (const auto& line : log.lines) count += line.text.find(text) != std::string::npos;
    return count;
  }
  template <class View>
  size_t Windows() {
    return game.world.FindAll<View>().size();
  }
};

TEST(WaysOut, a_pause_can_resume_or_restart_the_race) {
  RunningRace race;
  race.levelMachine.Enter<LevelStates::Pause>();
  race.Frame();
  race.Run(1);
  // The pause stops game time, so its window has to work while the scale is 0.
  EXPECT_EQ(engine::Time::Scale(), 0);
  race.TapThrice("RESUME");
  EXPECT_TRUE(race.RunUntilIn<LevelStates::RaceLoop>(2));
  EXPECT_EQ(engine::Time::Scale(), 1);
  race.Run(0.5);
  EXPECT_FALSE(race.Find("Dusk")) << race.Buttons();

  race.levelMachine.Enter<LevelStates::Pause>();
  // Cleared after the pause has begun, so that the counts below concern only the restart.
  race.log.lines.clear();
  race.TapThrice("RESTART");
  ASSERT_TRUE(race.RunUntilIn<LevelStates::RaceLoop>()) << race.levelMachine.ActiveStateName() << "\n"
                                           << race.log.Errors() << race.Buttons();
  race.Run(2);
  // A restart leaves the pause by another way than RESUME and must set time going again too.
  EXPECT_EQ(engine::Time::Scale(), 1);
  EXPECT_EQ(race.Count("Event: level_started"), 1);
  EXPECT_EQ(race.Count("Event: level_failed"), 1) << "the end of a race is reported once";
  EXPECT_EQ(race.log.Errors(), "");
}

TEST(WaysOut, a_player_who_has_just_paused_can_resume_at_once) {
  RunningRace race;
  // A finger steers for a second and lifts shortly before the pause, as in a real race.
  race.input.Press({720, 600});
  race.Run(1);
  race.input.Release();
  race.Run(0.3);
  ASSERT_TRUE(race.Press("GameHud/Pause"));
  race.Run(0.8);
  // With a wait of 0, RESUME must already accept a tap 0.8 s after the pause was pressed.
  ASSERT_TRUE(race.Press("RESUME", 0));
  EXPECT_TRUE(race.RunUntilIn<LevelStates::RaceLoop>(2));
}

TEST(WaysOut, a_race_that_needs_the_internet_continues_only_with_it) {
  for (const bool hasNetwork : {false, true}) {
    RunningRace race({.hasNetwork = hasNetwork});
    race.levelMachine.Enter<LevelStates::PauseNoInternet>();
    race.TapThrice("RESUME");
    race.Run(2);
    // Without a network the three taps must change nothing, and the button has to stay.
    EXPECT_EQ(race.levelMachine.IsIn<LevelStates::RaceLoop>(), hasNetwork);
    EXPECT_EQ(race.Find("RESUME").has_value(), !hasNetwork) << "the player can try again";
  }
}

TEST(WaysOut, the_switches_in_the_pause_show_and_change_the_settings) {
  RunningRace race;
  auto& settings = race.Get<SettingsService>();
  race.levelMachine.Enter<LevelStates::Pause>();
  race.Run(1);
  ASSERT_TRUE(race.Press("SOUNDSwitch"));
  EXPECT_FALSE(settings.IsVolume());
  // Changes the setting behind the open window. The switch must turn over the present value, not
  // the one it read when it opened.
  settings.TurnOffVibration();
  ASSERT_TRUE(race.Press("VIBRATIONSwitch"));
  EXPECT_TRUE(settings.IsVibration());
  // Puts back the sound that the first switch turned off.
  settings.TurnOnVolume();
}

TEST(WaysOut, help_opens_over_the_settings_and_returns_to_them) {
  RunningRace race;
  race.Open(WindowTypeId::Settings);
  // The second round shows that the settings come back in working order and can open the help
  // again.
  for (int time = 0; time < 2; ++time) {
    ASSERT_TRUE(race.Press("HELP")) << race.Buttons();
    race.Run(1);
    EXPECT_FALSE(race.Find("DONE"));
    ASSERT_TRUE(race.Press("GOT IT"));
  }
  EXPECT_TRUE(race.Press("DONE"));
}

TEST(WaysOut, a_refused_revive_opens_one_lose_window) {
  struct Case {
    const char* button;  // if null, the player waits until the offer ends
    const char* then;
  };
  // The three ways to refuse: waiting, pressing GIVE UP, and starting the video but leaving it
  // early.
  for (const Case& c : {Case{nullptr, nullptr}, {"GIVE UP", nullptr}, {"REVIVE", "GiveUp"}}) {
    RunningRace race;
    race.Open(WindowTypeId::ReviveWindow);
    if (c.button) race.TapThrice(c.button);
    if (c.then) {
      ASSERT_TRUE(race.Press(c.then));
      // After an abandoned video the offer no longer runs out by itself, so 6 s may pass without a
      // lose window.
      race.Run(6);
      EXPECT_EQ(race.Windows<LoseGameWindow>(), 0) << "the player must press GIVE UP first";
      ASSERT_TRUE(race.Press("GIVE UP"));
    }
    EXPECT_TRUE(race.RunUntil([&] { return race.Windows<LoseGameWindow>() > 0; }, 6));
    // Another 6 s would reveal a second window, opened by a repeated tap or by the timer of the
    // offer.
    race.Run(6);
    EXPECT_EQ(race.Windows<LoseGameWindow>(), 1);
    EXPECT_EQ(race.Windows<ReviveWindow>(), 0);
    EXPECT_EQ(race.log.Errors(), "");
  }
}

TEST(WaysOut, the_revive_button_waits_for_a_thumb_that_still_steers) {
  RunningRace race;
  race.Open(WindowTypeId::ReviveWindow);
  // The button is missing after 0.3 s and present after 0.8 s, so a thumb that is still steering
  // cannot start a video.
  race.Run(0.3);
  EXPECT_FALSE(race.Find("REVIVE"));
  race.Run(0.5);
  EXPECT_TRUE(race.Find("REVIVE"));
}

TEST(WaysOut, a_video_started_in_the_last_moment_still_revives) {
  RunningRace race;
  race.Open(WindowTypeId::ReviveWindow);
  // TapThrice waits one more second, so the first tap comes after about 4.9 s, while the offer is
  // about to end.
  race.Run(3.9);
  race.TapThrice("REVIVE");
  // Long enough for the offer to have ended if the video had not stopped it.
  race.Run(8);
  EXPECT_EQ(race.Windows<LoseGameWindow>(), 0);
  EXPECT_EQ(race.Windows<ReviveWindow>(), 0);
  EXPECT_TRUE(race.levelMachine.IsIn<LevelStates::RaceLoop>());
  EXPECT_EQ(race.log.Errors(), "");
}

TEST(WaysOut, a_lost_race_offers_the_lobby_only_if_there_is_one) {
  struct Case {
    int firstGarageAppearance;
    LevelTypeId level;
    bool leadsThere;
  };
  using enum LevelTypeId;
  // The garage must have appeared and the level must allow it. 1000000 lies beyond the level of
  // this race, so it rules out the lobby even in a standard level, while 0 leaves the decision to
  // the type: two of the tutorials refuse, the nitro one does not.
  for (const Case& c : {Case{1000000, Standard, false},
                        {0, TapTutorial, false},
                        {0, DragTutorial, false},
                        {0, NitroTutorial, true},
                        {0, Standard, true}}) {
    RunningRace race;
    // This and the level type are changed before the window opens, so that it meets the new
    // values.
    race.Get<StaticDataService>().Tables().balance->Gameplay.FirstGarageAppearance =
        c.firstGarageAppearance;
    const int level = race.Get<Race>().level;
    race.Get<StaticDataService>().Tables().levels.Find(level)->LevelTypeId = c.level;
    race.Open(WindowTypeId::LooseGame);
    race.Run(1);
    EXPECT_EQ(race.Find("LOBBY").has_value(), c.leadsThere) << engine::NameOf(c.level);
  }
}

TEST(WaysOut, the_rival_who_won_is_shown_by_name) {
  RunningRace race;
  // The window is given no name by the test. It must show the same opponent that the service
  // returned here.
  const std::string name = race.Get<IMatchMakingService>().GenerateOpponent().Name;
  auto& window = race.Open(WindowTypeId::RivalWin);
  EXPECT_EQ(window.Get<RivalWinsWindow>()->label->text, name);
  race.TapThrice("RESTART");
  EXPECT_TRUE(race.RunUntilIn<LevelStates::RaceLoop>());
}

TEST(WaysOut, a_message_closes_by_itself_even_in_a_pause) {
  RunningRace race;
  // The type of message is set after opening but before the next frame, so the window has it when
  // it first runs.
  race.Get<IWindowService>()
      .OpenWindow(WindowTypeId::PopupInfo)
      .Result()
      ->Get<InfoPopupWindow>()
      ->infoType = InfoType::RewardedVideoNotLoaded;
  // Game time stands still, so the message has to measure its few seconds by real time.
  engine::Time::SetScale(0);
  race.Run(1);
  EXPECT_EQ(race.Windows<InfoPopupWindow>(), 1);
  race.Run(3);
  // The scale is shared by everything that runs, so it is set back before the test goes on.
  engine::Time::SetScale(1);
  EXPECT_EQ(race.Windows<InfoPopupWindow>(), 0);

  // This time no type is set, and the window must report in the log that it has no text to show.
  race.Open(WindowTypeId::PopupInfo);
  EXPECT_NE(race.log.Errors().find("Cant find Nothing"), std::string::npos);
}

TEST(WaysOut, a_window_that_is_still_loading_when_its_level_ends_never_opens) {
  RunningRace race;
  auto& windows = race.Get<IWindowService>();
  // Loading takes 1 s and CleanUp comes after 0.5 s, so this window is still on its way when its
  // level ends.
  race.game.catalogue.PretendRemote("Window/LooseGame", {.seconds = 1});
  windows.OpenWindow(WindowTypeId::LooseGame).Forget();
  windows.OpenWindow(WindowTypeId::Settings).Forget();
  race.Run(0.5);
  windows.CleanUp();
  // Well past the end of loading, when a request that was not dropped would have opened its
  // window.
  race.Run(2);
  EXPECT_FALSE(race.Find("Dusk")) << race.Buttons();
  EXPECT_EQ(race.Windows<LoseGameWindow>(), 0);
  EXPECT_EQ(race.log.Errors(), "");
}

}  // namespace
}  // namespace game
