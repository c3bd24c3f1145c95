/*
 * Plays ads in a running game and checks when a reward is paid, what covers the screen and what
 * gets reported. The fixture adds up payments in `paid`. Each test starts an ad, lets the world
 * run for some seconds and then looks at the count, the ad that is running, the panel or the
 * reports. An ad moves on only while the world runs, so a test has to pass the time before it
 * checks.
 */
#include "ads_analytics/ads_service.h"

#include "ads_analytics/switchable_ads.h"
#include "menu/ad_panel.h"
#include "menu/publisher_windows.h"
#include "menu/rating_question.h"
#include "support/new_game.h"

namespace game {
namespace {

struct AdRewards : test::NewGame {
  SwitchableAdsDecorator& ads = Get<SwitchableAdsDecorator>();
  int paid = 0;

  AdRewards() { Get<PublisherWindows>().Initialize(); }
  void Ask() {
    ads.ShowRewardedVideo(placements::Revive, [this] { ++paid; });
  }
  void Pass(double seconds) { game.world.Run(seconds); }
};

TEST_F(AdRewards, are_paid_once_and_only_for_a_video_watched_to_its_end) {
  Ask();
  Ask();  // the second tap of a double tap
  // The running video blocks other placements too, not just the one that asked.
  EXPECT_FALSE(ads.IsRewardedVideoReady(placements::Multiplier));
  Pass(engine::Ads::RewardedLength + 0.1);
  EXPECT_EQ(paid, 1);

  Ask();
  Pass(1);
  game.ads.GiveUp();
  // Runs on for a whole video, so that a payment that merely came late would be noticed.
  Pass(engine::Ads::RewardedLength);
  EXPECT_EQ(paid, 1) << "no reward for an ad that was given up";
  EXPECT_THROW(ads.ShowRewardedVideo(placements::Revive, nullptr), std::invalid_argument);
}

TEST_F(AdRewards, come_once_after_a_second_if_ads_are_switched_off) {
  ads.BecomeAlternative();
  // After this rest an interstitial may start. If none runs further down, that is due to the
  // switch and not to the rest.
  Pass(engine::Ads::FirstRest);
  Ask();
  Ask();
  Pass(0.9);
  // The payment falls between 0.9 and 1.1 s after the first request, and the second request adds
  // none.
  EXPECT_EQ(paid, 0);
  Pass(0.2);
  EXPECT_EQ(paid, 1);
  ads.ShowInterstitial(placements::LevelComplete);
  ads.InformAboutRewardedOffer(placements::Revive);
  EXPECT_EQ(game.ads.Running(), nullptr);
  EXPECT_EQ(Reports(), "");
  ads.BecomeMain();
  // The same call as before the switch back, but now an ad does start.
  ads.ShowInterstitial(placements::LevelComplete);
  EXPECT_NE(game.ads.Running(), nullptr);
}

TEST_F(AdRewards, an_ad_covers_the_screen_and_closing_it_early_pays_nothing) {
  const auto panel = [this] { return game.world.Find<AdPanel>(); };
  EXPECT_FALSE(panel());
  Ask();
  Pass(1.5);
  ASSERT_TRUE(panel());
  EXPECT_EQ(panel()->secondsLeft->text, "4");
  // Kept as a copy, because the panel is gone by the time the next ad is compared with it.
  const std::string poster = panel()->title->text;
  panel()->giveUp->Click();
  Pass(0.3);
  EXPECT_FALSE(panel());
  Pass(engine::Ads::RewardedLength);
  EXPECT_EQ(paid, 0);

  Pass(engine::Ads::FirstRest);
  ads.ShowInterstitial(placements::LevelComplete);
  Pass(0.1);
  ASSERT_TRUE(panel());
  EXPECT_NE(panel()->title->text, poster);
  EXPECT_FALSE(panel()->reward->object.IsActive());
  Pass(engine::Ads::InterstitialLength + 0.3);
  EXPECT_FALSE(panel());
}

TEST(Ads, do_not_cover_the_game_without_a_network) {
  app::Game game({.assets = "assets", .hasNetwork = false});
  // Waits longer than the first rest, so only the missing network can keep the ad away.
  game.world.Run(engine::Ads::FirstRest + 1);
  game.services.Get<IAdsService>().ShowInterstitial(placements::LevelComplete);
  EXPECT_EQ(game.ads.Running(), nullptr);
}

TEST_F(AdRewards, a_rating_is_reported_once) {
  // Searches anew at each call, since the question leaves the world once it is answered or closed.
  const auto question = [this] { return game.world.Find<RatingQuestion>(); };
  game.sdk.AskForRating();
  game.sdk.AskForRating();
  Pass(0.1);
  ASSERT_EQ(game.world.FindAll<RatingQuestion>().size(), 1);
  question()->stars[3]->Click();
  question()->stars[0]->Click();  // only the first answer counts
  // Stars are counted from 0 in the list, so `stars[3]` gives a rating of 4.
  EXPECT_EQ(Reports(), "app_rating 4  \n");
  Pass(2);
  EXPECT_FALSE(question());
  game.sdk.AskForRating();
  Pass(0.1);
  question()->closeButton->Click();
  Pass(1);
  EXPECT_FALSE(question());
  // Reports() returns only what came since its last call, so the rating from above does not show
  // up again.
  EXPECT_EQ(Reports(), "");
}

struct Window : engine::Component {
  int revives = 0;
  void Revive() { ++revives; }
};

TEST_F(AdRewards, are_dropped_if_the_window_that_asked_is_gone) {
  auto& object = game.world.Create("Window");
  auto& window = object.Add<Window>();
  ads.ShowRewardedVideo(placements::Revive, &window, &Window::Revive);
  Pass(engine::Ads::RewardedLength + 0.1);
  EXPECT_EQ(window.revives, 1);
  ads.ShowRewardedVideo(placements::Revive, &window, &Window::Revive);
  // The window goes while its video still runs. The end of the video must then neither call it nor
  // log an error.
  object.Destroy();
  Pass(engine::Ads::RewardedLength + 0.1);
  EXPECT_EQ(game.ads.Running(), nullptr);
  EXPECT_EQ(log.Errors(), "");
}

}  // namespace
}  // namespace game
