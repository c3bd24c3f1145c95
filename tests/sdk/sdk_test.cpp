/*
 * Checks the ads, the event reports, the translated texts and the remote values. The ad tests
 * share a fixture that moves Ads on by hand, tick by tick, and gives it a view that writes down
 * each opening and closing. The tests of texts and remote values write small JSON files into a
 * folder of their own and read them back through the class under test. Where a mistake should be
 * reported but not thrown, a log capture is set up just before the failing call and asked for
 * errors afterwards.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/content/content_error.h"
#include "engine/device/settings_store.h"
#include "engine/log.h"
#include "engine/scene/scene.h"
#include "engine/sdk/ads.h"
#include "engine/sdk/analytics.h"
#include "engine/sdk/publisher_sdk.h"
#include "engine/sdk/texts.h"
#include "support/folder.h"

namespace engine {
namespace {

// Keeps the course of all ads in one string: a plus and the place for each opening, a minus for
// each closing. "+revive-+upgrade-" means two ads, one after the other.
struct Panel : IAdView {
  void Open(const Advertisement& advertisement) override { seen += "+" + advertisement.place; }
  void Close() override { seen += "-"; }
  std::string seen;
};

struct AdStand : testing::Test {
  AdStand() { ads.SetView(&panel); }
  // Ticks until the sum of real deltas reaches the wanted time, so it can overshoot by up to one
  // tick. The delta must be above zero, or the loop would not end.
  void Pass(float seconds) {
    for (float second = 0; second < seconds; second += Time::RealDelta()) ads.Tick();
  }
  // Declared before the ads, which hold a pointer to it, so it is destroyed after them.
  Panel panel;
  Ads ads;
};

TEST_F(AdStand, an_ad_ends_as_watched_or_given_up) {
  const auto watched = ads.ShowRewarded("revive");
  Pass(Ads::RewardedLength - 0.5f);
  EXPECT_FALSE(watched.IsDone());
  // The tolerance covers the overshoot of Pass.
  EXPECT_NEAR(ads.Running()->secondsLeft, 0.5, 0.05);
  Pass(0.6f);
  EXPECT_EQ(watched.Result(), AdEnd::Watched);

  const auto left = ads.ShowRewarded("upgrade");
  Pass(1);
  ads.GiveUp();
  ads.GiveUp();  // a second tap must do nothing
  EXPECT_EQ(left.Result(), AdEnd::GivenUp);
  // Only one minus follows the second ad, so the repeated GiveUp closed nothing.
  EXPECT_EQ(panel.seen, "+revive-+upgrade-");
}

TEST_F(AdStand, shows_one_ad_at_a_time) {
  log::Capture log;
  const auto first = ads.ShowRewarded("revive");
  EXPECT_FALSE(ads.IsRewardedAvailable("upgrade"));
  const auto second = ads.ShowRewarded("upgrade");
  // A refused request is finished at once, so a caller that awaits it never hangs. The first ad
  // runs on undisturbed.
  EXPECT_EQ(second.Result(), AdEnd::GivenUp);
  Pass(Ads::RewardedLength + 0.1f);
  EXPECT_EQ(first.Result(), AdEnd::Watched);
  EXPECT_EQ(panel.seen, "+revive-");
}

TEST_F(AdStand, the_next_ad_can_be_requested_as_soon_as_one_has_ended) {
  World world;
  struct Asker : Component {
    Task<> AskTwice(Ads& ads) {
      // No frame of the world runs in this test, so the code after the await continues from within
      // a tick of the ads. The second request therefore arrives while the first ad is just being
      // finished.
      co_await ads.ShowRewarded("first");
      co_await ads.ShowRewarded("second");
      isRewarded = true;
    }
    bool isRewarded = false;
  };
  Asker& asker = world.Create("Asker").Add<Asker>();
  asker.AskTwice(ads).Forget();
  Pass(Ads::RewardedLength + 0.1f);
  // The first ad must be closed before the second opens, or the late closing would hit the new
  // one.
  EXPECT_EQ(panel.seen, "+first-+second");
  Pass(Ads::RewardedLength + 0.1f);
  EXPECT_TRUE(asker.isRewarded);
}

TEST_F(AdStand, shows_no_interstitial_right_after_the_start_or_another_ad) {
  // Asking has an effect: if the rest is over, this starts an interstitial. A refused request
  // leaves nothing running.
  const auto isShown = [this] {
    ads.ShowInterstitial("next race").Forget();
    return ads.Running() != nullptr;
  };
  ads.ShowRewarded("revive").Forget();
  Pass(Ads::FirstRest - 1);
  EXPECT_FALSE(isShown()) << "a video doesn't shorten the first rest";
  // Together with the wait above, this is one second more than the first rest.
  Pass(2);
  EXPECT_TRUE(isShown());
  Pass(Ads::InterstitialLength + 0.1f);
  EXPECT_FALSE(isShown());
  Pass(Ads::Rest - 1);
  // A rewarded ad begins the rest anew, even if it is given up at once.
  ads.ShowRewarded("revive").Forget();
  ads.GiveUp();
  // By now Rest + 1 seconds have passed since the interstitial, but only 2 since the video, so the
  // answer must still be no.
  Pass(2);
  EXPECT_FALSE(isShown());
}

TEST(Analytics, writes_each_report_to_the_log) {
  log::Capture log;
  Report("level_completed", "Level_3", 3, 41, R"({"place":1})");
  // The name of the level is left out here, which the other form of Report allows.
  Report("garage_show", 2, "lobby", "");
  ASSERT_EQ(log.lines.size(), 2u);
  EXPECT_EQ(log.lines[0].text, R"(Event: level_completed Level_3 3 41 {"place":1})");
  EXPECT_EQ(log.lines[0].level, LogLevel::Info);
}

TEST(Texts, use_the_players_language_and_english_for_missing_lines) {
  const test::Folder folder;
  std::ofstream(folder.path / "English.json")
      << R"({"Race": {"go": "GO"}, "Result": {"{0} of {1}": "{0} of {1}"}})";
  std::ofstream(folder.path / "German.json")
      << R"({"Race": {"go": "LOS"}, "Result": {"{0} of {1}": "{1}, davon {0}"}})";
  std::ofstream(folder.path / "Broken.json") << R"({"Race": {"go": 3}})";
  // The same key stands in two groups. Get is given a key without its group, so a key must be
  // unique in the whole file.
  std::ofstream(folder.path / "Double.json") << R"({"Race": {"go": "LOS"}, "Menu": {"go": "WEG"}})";
  Texts texts(folder.path, "German");
  EXPECT_EQ(texts.Get("go"), "LOS");
  // The numbers in the braces choose the values, so a translation can change their order: {1} is
  // "ten" and comes first.
  EXPECT_EQ(texts.Get("{0} of {1}", 3, "ten"), "ten, davon 3");
  EXPECT_FALSE(texts.Has("gone"));
  EXPECT_EQ(texts.Get("gone"), "gone");
  texts.SetLanguage("Klingon");
  // There is no file for this language, so English takes its place without an error.
  EXPECT_EQ(texts.Language(), "English");
  EXPECT_EQ(texts.Get("go"), "GO");
  EXPECT_THROW(texts.SetLanguage("Broken"), ContentError);
  EXPECT_THROW(texts.SetLanguage("Double"), ContentError);

  log::Capture log;
  EXPECT_EQ(texts.Get("{0} of {1}", 3), "{0} of {1}") << "one value is missing";
  // A wrong number of values is logged and the text comes back unfilled, so the game can go on.
  EXPECT_FALSE(log.Errors().empty());
}

TEST(PublisherSdk, reads_remote_values_from_the_file_named_in_the_settings) {
  const test::Folder folder;
  SettingsStore settings;
  const PublisherSdk sdk(settings);
  EXPECT_EQ(sdk.ReadRemoteValues().json, "{}");
  // Having no file in the settings is a normal case and counts as loaded.
  EXPECT_TRUE(sdk.ReadRemoteValues().isLoaded);

  const std::string file = folder.path / "values.json";
  std::ofstream(file) << R"({"gameplay_sensitivity": 20})";
  settings.SetText(RemoteValuesSetting, file);
  // The sdk was made before the setting changed, so it must look the setting up at each call.
  EXPECT_EQ(sdk.ReadRemoteValues().json, R"({"gameplay_sensitivity": 20})");
  EXPECT_EQ(sdk.IsPrivacyLawApplicable(), false);
  std::ofstream(file) << R"({"privacy_law_applies": true})";
  // The file has been overwritten under the same name, so its contents must not be remembered from
  // the last call.
  EXPECT_EQ(sdk.IsPrivacyLawApplicable(), true);

  log::Capture log;
  settings.SetText(RemoteValuesSetting, file + "x");
  // A file that is named but missing gives the same empty object, this time with an error in the
  // log.
  EXPECT_EQ(sdk.ReadRemoteValues().json, "{}");
  EXPECT_FALSE(log.Errors().empty());
}

}  // namespace
}  // namespace engine
