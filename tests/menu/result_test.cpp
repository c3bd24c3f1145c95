// Tests the window after a race: what it counts, what it pays, and where it leads.
#include "data/type_ids.h"
#include "data/window_static_data.h"
#include "engine/sdk/ads.h"
#include "finish/end_game_reward_viewer.h"
#include "finish/end_game_window.h"
#include "finish/reward_multiplier_viewer.h"
#include "flow/whole_game.h"
#include "garage/garage_service.h"
#include "garage/moto_progression_service.h"
#include "money/race_reward_service.h"
#include "save/i_save_load_service.h"
#include "ui/info_popup_window.h"
#include "ui/text_count_renderer.h"
#include "ui/window_service.h"

namespace game {
namespace {

/// Opens the window that appears after a race.
struct Result : WholeGame {
  // Turns false when the window is gone, which tests use to see that it has closed.
  engine::Ref<EndGameWindow> window;
  // Money the player had before the reward was paid. Paid measures from here.
  int walletBefore;

  explicit Result(int money, int place = 1,
                  const std::optional<ClubProgressViewer::Report>& club = {},
                  const std::optional<MotoProgressionViewer::Report>& moto = {})
      : WholeGame({.level = 0}) {
    EXPECT_TRUE(RunUntilIn<LevelStates::RaceLoop>());
    levelMachine.Enter<LevelStates::End>();
    Run(1);  // waits until the loading screen has disappeared
    auto& reward = Get<IRaceRewardService>();
    // Drops what the race has collected so far, so that the reward is exactly `money`.
    reward.CleanUp();
    reward.AddMoney(money);
    // Must be read between AddMoney and Pay. If it were read after Pay, Paid would leave out the
    // basic reward and show only what a video adds.
    walletBefore = Player().Progress.Money;
    reward.Pay();  // the game pays the reward at the finish, before this window opens
    Get<ISaveLoadService>().SaveProgress();
    const auto opening = Get<IWindowService>().OpenWindow(WindowTypeId::EndGame);
    // Result is used at once, so the window must have finished loading by now.
    window = opening.Result()->Get<EndGameWindow>();
    window->Display(place, club, moto);
    Frame();
    // Removes the lines of the first race, so that RacesBegun counts only starts that came from
    // the window.
    log.lines.clear();
  }

  int Paid() { return Player().Progress.Money - walletBefore; }
  /// Returns the number of races that were started from the window.
  int RacesBegun() {
    int races = 0;
    for (const auto& line : log.lines) races += line.text.starts_with("Event: level_started");
    return races;
  }
  // Looks up the place once, before the first tap. The second tap goes to the same point even if
  // the button has moved or vanished, as it would with an impatient player.
  void TapTwice(std::string_view button) {
    ASSERT_TRUE(RunUntil([&] { return Find(button).has_value(); }, 10)) << button << Buttons();
    const engine::Vector2 at = *Find(button);
    for (int tap = 0; tap < 2; ++tap) {
      input.Press(at);
      Frame();
      input.Release();
      Frame();
    }
  }
};

TEST(Result, pays_what_it_shows_and_starts_the_next_race_once) {
  struct Case {
    int money;
    bool watchesVideo;
  };
  // 0 and 1 are the smallest rewards. 7 does not multiply evenly: 1.2 times 7 is 8.4, so the sum
  // shown and the sum paid must be rounded alike.
  for (const Case& c : {Case{0, false}, {1, false}, {1243, false}, {7, true}, {1243, true}}) {
    Result result(c.money);
    const auto shown = result.window->rewardViewer->moneys;
    if (c.watchesVideo) {
      result.Run(2.5);
      result.TapTwice("Get");
      // The reward grows first and the number on the screen follows, so the count is final only
      // when both waits are over.
      result.RunUntil([&] { return result.Get<IRaceRewardService>().Money() > c.money; });
      result.RunUntil([&] { return !shown->IsCounting(); });
    } else {
      result.Run(2.5);
    }
    const int promised = shown->Count();
    EXPECT_EQ(result.Paid(), promised) << "the reward was paid before the window opened";
    EXPECT_EQ(promised,
              c.watchesVideo ? result.window->rewardMultiplier->CurrentReward() : c.money);
    // After a video the next race starts without another tap.
    if (!c.watchesVideo) result.TapTwice("CONTINUE");
    ASSERT_TRUE(result.RunUntil([&] { return result.RacesBegun() > 0; })) << result.Buttons();
    // Leaves time for a late second payment or a second start to show up.
    result.Run(3);
    EXPECT_EQ(result.Paid(), promised) << c.money << c.watchesVideo;
    EXPECT_EQ(result.Saved().Progress.Money, result.Player().Progress.Money);
    EXPECT_EQ(result.RacesBegun(), 1);
    EXPECT_FALSE(result.window);
    EXPECT_EQ(result.log.Errors(), "");
  }
}

TEST(Result, a_video_pays_what_the_button_showed_when_it_was_touched) {
  Result result(1000);
  const auto offer = result.window->rewardMultiplier;
  // The offer moves through 1.2, 1.5 and 2 times the reward of 1000, and the button is touched
  // once at each.
  for (const int shown : {1200, 1500, 2000}) {
    ASSERT_TRUE(result.RunUntil([&] { return offer->CurrentReward() == shown; }));
    // The touch must hold the offer still until the finger lifts, or the player would get another
    // sum than the one aimed at.
    result.input.Press(*result.Find("Get"));
    result.Run(0.7);  // longer than the arrow needs for one of its zones
    EXPECT_EQ(offer->CurrentReward(), shown);
    // At 1200 and 1500 the finger slides off, so no video starts and the offer moves on to the
    // next value. At 2000 it lifts on the button, and the video begins.
    if (shown < 2000)
      result.input.Drag({720, 1500});  // a finger that lifts elsewhere presses nothing
    result.Frame();
    result.input.Release();
    result.Run(0.1);
  }
  result.Run(engine::Ads::RewardedLength + 2);
  // The total is 2000, not 3000: the first 1000 was paid before the window opened, and the video
  // adds only the difference.
  EXPECT_EQ(result.Paid(), 2000);
}

TEST(Result, a_video_that_was_given_up_can_be_watched_again_or_skipped) {
  Result result(100);
  ASSERT_TRUE(result.Press("Get"));  // works at once, long before CONTINUE appears
  ASSERT_TRUE(result.Press("GiveUp"));
  EXPECT_EQ(result.Get<IRaceRewardService>().Money(), 100);
  ASSERT_TRUE(result.Press("Get"));
  ASSERT_TRUE(result.Press("GiveUp"));
  ASSERT_TRUE(result.Press("CONTINUE")) << result.Buttons();
  EXPECT_TRUE(result.RunUntil([&] { return result.RacesBegun() > 0; }));
  EXPECT_EQ(result.Paid(), 100);
}

TEST(Result, a_message_says_if_no_video_is_ready_and_the_offer_stays) {
  Result result(100);
  result.Run(2);
  auto& ads = result.Get<engine::Ads>();
  ads.SetView(nullptr);  // hides the ad, which would cover the button
  // Keeps the ad service busy, so that it has no video for this window.
  ads.ShowRewarded("another").Forget();
  result.TapTwice("Get");
  result.Run(0.3);
  EXPECT_EQ(result.game.world.FindAll<InfoPopupWindow>().size(), 1);
  // The offer has to go on moving after the refusal, or the button could not be used again.
  EXPECT_FALSE(result.window->rewardMultiplier->IsStopped());
  // By now the other ad has ended, and the same button must work.
  result.Run(engine::Ads::RewardedLength);
  result.TapTwice("Get");
  result.Run(engine::Ads::RewardedLength + 1);
  EXPECT_GT(result.Paid(), 100);
}

TEST(Result, a_video_watched_to_its_end_pays_even_if_another_button_was_pressed) {
  for (const auto& [first, second] :
       {std::pair{"Get", "CONTINUE"}, {"CONTINUE", "Get"}, {"Get", "SKIP"}, {"SKIP", "Get"}})
    for (const double gap : {0.05, 0.3}) {
      Result result(100);
      // This button usually appears only after many races.
      result.window->skipButton->object.SetActive(true);
      result.Run(0.5);
      ASSERT_TRUE(result.Press(first, 1)) << first;
      result.Run(gap);
      // The result is ignored, because the first button may already have taken the second one
      // away.
      result.Press(second, 0.2);
      // Which button wins depends on the order and the gap, so the test does not fix it. It asks
      // that money and video go together: more than 100 is paid exactly if an ad ran.
      const bool wasShown = result.RunUntil([&] { return result.game.ads.Running(); }, 2);
      result.Run(engine::Ads::RewardedLength + 2);
      EXPECT_EQ(result.Paid() > 100, wasShown) << first << " " << gap << " s " << second;
      // Only a SKIP that came first may prevent the video. CONTINUE leaves room for a Get shortly
      // after it.
      EXPECT_TRUE(wasShown || first == std::string_view("SKIP")) << first << gap << second;
      EXPECT_EQ(result.log.Errors(), "");
    }
}

TEST(Result, asks_for_a_rating_after_paying) {
  Result result(100);
  // Set before CONTINUE is pressed, since the question has to come between that button and the
  // next race.
  result.window->AskForRating();
  ASSERT_TRUE(result.Press("CONTINUE"));
  ASSERT_TRUE(result.RunUntil([&] { return result.Find("NOT NOW").has_value(); }));
  EXPECT_EQ(result.Paid(), 100);
  result.Run(5);
  EXPECT_EQ(result.RacesBegun(), 0) << "the game waits for the answer";
  ASSERT_TRUE(result.Press("NOT NOW"));
  EXPECT_TRUE(result.RunUntil([&] { return result.RacesBegun() > 0; }));
}

TEST(Result, coins_fly_into_the_purse_and_it_counts_them) {
  Result result(1243);
  const auto purse = result.window->rewardViewer->purse;
  // The wallet already holds the reward, but the purse must show the old sum until the coins
  // arrive.
  EXPECT_EQ(purse->Count(), result.walletBefore);
  ASSERT_TRUE(result.Press("CONTINUE"));
  // The purse belongs to the window and may vanish with it, so it is tested before it is read.
  ASSERT_TRUE(result.RunUntil([&] { return purse && purse->Count() > result.walletBefore; }));
  result.RunUntil([&] { return !purse->IsCounting(); });
  EXPECT_EQ(purse->Count(), result.Player().Progress.Money);
}

TEST(Result, a_closed_window_pays_nothing_for_its_video) {
  Result result(100);
  ASSERT_TRUE(result.Press("Get"));
  result.Run(1);
  // Closes the window one second after its video was requested. Whatever the video reports later
  // must find no window to pay for.
  result.Get<IWindowService>().CleanUp();
  result.Run(8);
  EXPECT_EQ(result.Get<IRaceRewardService>().Money(), 100);
  EXPECT_EQ(result.Paid(), 100);
  EXPECT_EQ(result.log.Errors(), "");
}

TEST(Result, celebrates_a_new_club_until_the_player_closes_it) {
  Result result(100, 2, {{ClubTypeId::Rookie, 5, 8, 7}});
  ASSERT_TRUE(result.RunUntil([&] { return result.Find("GREAT").has_value(); }));
  result.Run(5);
  EXPECT_FALSE(result.Find("CONTINUE"));
  // The text is not cut off at the goal: 8 points of 7 are shown as they are.
  EXPECT_EQ(result.window->clubProgressViewer->progressText->text, "8/7");
  ASSERT_TRUE(result.Press("GREAT"));
  EXPECT_TRUE(result.Press("CONTINUE"));
}

TEST(Result, the_news_of_a_club_takes_no_tap_that_was_meant_for_the_video) {
  // A tap 0.1 s after the news appears still belongs to the video button beneath it, and after 0.3
  // s it belongs to GREAT.
  for (const auto& [seconds, isForVideo] : {std::pair{0.1, true}, {0.3, false}}) {
    SCOPED_TRACE(seconds);
    Result result(100, 2, {{ClubTypeId::Rookie, 5, 8, 7}});
    const auto& news = result.window->clubProgressViewer->popup;
    ASSERT_TRUE(result.RunUntil([&] { return news->IsActive(); }));
    result.Run(seconds);
    // A wait of 0 means that the button must be there now; waiting longer would blur the two
    // moments.
    EXPECT_TRUE(result.Press(isForVideo ? "Get" : "GREAT", 0)) << result.Buttons();
    result.Run(engine::Ads::RewardedLength + 2);
    EXPECT_EQ(result.Paid() > 100, isForVideo);
    EXPECT_EQ(result.Find("GREAT").has_value(), isForVideo) << "the news can still be read";
  }
}

TEST(Result, a_declined_bike_is_not_given_for_a_video_at_the_same_time) {
  Result result(100, 1, {}, {{MotoTypeId::CrossTuning4, 33, 66}});
  const auto page = result.window->motoProgressionViewer;
  ASSERT_TRUE(result.Press("/CONTINUE"));
  ASSERT_TRUE(result.RunUntil([&] { return result.Find("NO THANKS").has_value(); }, 15));
  // Both clicks are made directly, without the input, so that no frame passes between them. The
  // refusal came first and must win, so no ad may run.
  page->noThanksButton->Click();
  page->button->Click();  // by another finger, in the same frame
  result.Run(0.1);
  EXPECT_EQ(result.Get<engine::Ads>().Running(), nullptr);
}

TEST(Result, offers_the_next_bike_for_a_video) {
  for (const bool takesIt : {false, true}) {
    Result result(100, 1, {}, {{MotoTypeId::CrossTuning4, 33, 66}});
    ASSERT_TRUE(result.Press("/CONTINUE"));
    ASSERT_TRUE(result.Press(takesIt ? "GET IT NOW" : "NO THANKS", 15)) << result.Buttons();
    // Taking the bike leads back to the window, which needs one more CONTINUE. Declining it leads
    // straight on to the race.
    if (takesIt) {
      ASSERT_TRUE(result.Press("/CONTINUE")) << result.Buttons();
    }
    EXPECT_TRUE(result.RunUntil([&] { return result.RacesBegun() > 0; })) << result.Buttons();
    EXPECT_EQ(result.Get<GarageService>().IsBought(MotoTypeId::CrossTuning4), takesIt);
    // A bike won here is noted once, as one the garage has yet to show.
    EXPECT_EQ(result.Player().TutorialsProgress.NotShowedMotoInGarage.size(), takesIt ? 1 : 0);
    EXPECT_EQ(result.log.Errors(), "");
  }
}

TEST(Result, offers_no_video_for_a_bike_that_the_player_has_earned) {
  // The points go 66 beyond 100, but the percentage has to stop at 100.
  constexpr int WithPointsLeftOver = 166;
  Result result(100, 1, {}, {{MotoTypeId::CrossTuning4, 100, WithPointsLeftOver}});
  ASSERT_TRUE(result.Press("/CONTINUE"));
  const auto percent = result.window->motoProgressionViewer->progressText;
  ASSERT_TRUE(result.RunUntil([&] { return percent->text == "100%"; }, 15));
  // Time in which the text could run past 100% or a late offer could appear.
  result.Run(1.5);
  EXPECT_EQ(percent->text, "100%");
  EXPECT_FALSE(result.Find("GET IT NOW"));
}

}  // namespace
}  // namespace game
