#include "ads_analytics/ads_service.h"

#include "ads_analytics/switchable_ads.h"
#include "support/new_game.h"

namespace ads_analytics {
namespace {

struct AdRewards : test::NewGame {
  SwitchableAdsDecorator& ads = Get<SwitchableAdsDecorator>();
  int paid = 0;

  void Ask() {
    ads.ShowRewardedVideo(placements::Revive, [this] { ++paid; });
  }
  void Pass(double seconds) {
    for (double passed = 0; passed < seconds; passed += engine::Time::FrameLength) {
      game.ads.Tick();
      game.world.Frame();
    }
  }
};

TEST_F(AdRewards, are_paid_once_for_a_video_that_was_watched_to_its_end) {
  Ask();
  Ask();  // a double click
  EXPECT_FALSE(ads.IsRewardedVideoReady(placements::Multiplier));
  Pass(engine::Ads::RewardedLength + 0.1);
  EXPECT_EQ(paid, 1);

  Ask();
  Pass(1);
  game.ads.GiveUp();
  Pass(engine::Ads::RewardedLength);
  EXPECT_EQ(paid, 1) << "it was given up";
  EXPECT_THROW(ads.ShowRewardedVideo(placements::Revive, nullptr), std::invalid_argument);
}

TEST_F(AdRewards, come_after_a_second_and_once_where_ads_are_switched_off) {
  ads.BecomeAlternative();
  Ask();
  Ask();
  Pass(0.9);
  EXPECT_EQ(paid, 0);
  Pass(0.2);
  EXPECT_EQ(paid, 1);
  ads.ShowInterstitial(placements::LevelComplete);
  ads.InformAboutRewardedOffer(placements::Revive);
  EXPECT_EQ(game.ads.Running(), nullptr);
  EXPECT_EQ(Reports(), "");
  ads.BecomeMain();
  ads.ShowInterstitial(placements::LevelComplete);
  EXPECT_NE(game.ads.Running(), nullptr);
}

struct Window : engine::Component {
  int revives = 0;
  void Revive() { ++revives; }
};

TEST_F(AdRewards, are_dropped_when_the_window_that_asked_is_gone) {
  auto& object = game.world.Create("Window");
  auto& window = object.Add<Window>();
  ads.ShowRewardedVideo(placements::Revive, &window, &Window::Revive);
  Pass(engine::Ads::RewardedLength + 0.1);
  EXPECT_EQ(window.revives, 1);
  ads.ShowRewardedVideo(placements::Revive, &window, &Window::Revive);
  object.Destroy();
  Pass(engine::Ads::RewardedLength + 0.1);
  EXPECT_EQ(game.ads.Running(), nullptr);
  EXPECT_EQ(log.Errors(), "");
}

}  // namespace
}  // namespace ads_analytics
