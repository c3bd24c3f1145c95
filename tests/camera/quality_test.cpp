/*
 * Checks how the game picks its picture quality from the measured frame rate, from the player's
 * choice and from the moment at which it may change. Some tests ask the controller for its next
 * row directly and apply it, while others feed it the times of drawn frames, inside and outside a
 * ride, and let it decide by itself. Row 0 is the best, and higher rows are meant to cost less.
 * The last test covers the counter that averages the frame rate.
 */
#include <gtest/gtest.h>

#include "app/game.h"
#include "camera/quality_controller.h"
#include "engine/device/haptics.h"
#include "engine/render/graphics.h"
#include "race/game_service.h"
#include "race/race.h"

namespace game {
namespace {

using Level = QualityController::Quality;

struct PictureQuality : testing::Test {
  /// Plays at this frame rate. During this time, the game chooses its picture quality `judgements`
  /// times.
  void Play(int judgements, float fps) {
    for (; judgements > 0; --judgements) Judge(fps);
  }
  void Judge(float fps) {
    // Stores the proposed row in the settings first, because Start is what puts it into effect.
    const int next = quality.GetNewSettingsKey(fps);
    game.settings.SetInt("GameSettingsGroup", next);
    quality.Start(false);
  }

  /// Shows pictures for some seconds, in a ride or between two rides.
  void Draw(bool isRiding, double seconds, double fps) {
    auto& service = game.services.Get<GameService>();
    service.ControllAllowed = service.StabilizationAllowed = isRiding;
    // `now` goes on from one call to the next, so several calls form one unbroken stretch of time.
    for (const double end = now + seconds; now < end;) quality.FrameDrawn(now += 1 / fps);
  }

  double now = 0;
  // Has to stay above the two references, which are bound to services inside it.
  app::Game game{{}};
  QualityController& quality = game.services.Get<QualityController>();
  engine::Graphics& graphics = game.services.Get<engine::Graphics>();
};

TEST_F(PictureQuality, falls_on_a_slow_machine_and_rises_on_a_fast_one) {
  quality.Start(true);
  EXPECT_EQ(quality.CurrentSettings(), QualityController::LastRow)
      << "without a graphics chip, the lowest settings";
  EXPECT_EQ(graphics.quality, engine::Quality::Lightest());
  EXPECT_TRUE(game.services.Get<engine::Haptics>().isQuiet);
  Play(3, 60);
  EXPECT_EQ(quality.CurrentSettings(), 2);
  Play(9, 60);
  EXPECT_EQ(quality.CurrentSettings(), 0);
  EXPECT_EQ(graphics.quality, engine::Quality::FullAndSmooth());
  // One judgement at 50 pictures per second is still no reason to fall, whereas two at 30 cost two
  // rows.
  Play(1, 50);
  EXPECT_EQ(quality.CurrentSettings(), 0);
  Play(2, 30);
  EXPECT_EQ(quality.CurrentSettings(), 2);
  Play(5, 60);
  EXPECT_EQ(quality.CurrentSettings(), 2) << "the quality would switch back and forth";
}

TEST_F(PictureQuality, needs_no_extra_samples_if_the_processor_draws) {
  game.settings.SetInt("GameSettingsGroup", 0);
  quality.Start(true);
  EXPECT_EQ(graphics.quality, engine::Quality::Full());
}

TEST_F(PictureQuality, follows_the_players_choice) {
  quality.Start(false);
  EXPECT_EQ(quality.QualityLevel(), Level::Auto);
  quality.SetQualityLevel(Level::HD);
  // Even 20 pictures per second do not lower a quality that the player has fixed, and 60 do not
  // raise the low one below.
  Play(3, 20);
  EXPECT_EQ(quality.CurrentSettings(), 0);
  EXPECT_EQ(graphics.quality, engine::Quality::FullAndSmooth());
  quality.SetQualityLevel(Level::SD);
  Play(3, 60);
  EXPECT_EQ(quality.CurrentSettings(), 4);
  quality.SetQualityLevel(Level::Auto);
  EXPECT_EQ(quality.CurrentSettings(), 3) << "back to the resolution of the screen";
  Play(2, 60);
  EXPECT_EQ(quality.CurrentSettings(), 1) << "the player's choice lets the game try again";
}

/// After a race, the quality is chosen by the frame rate of its last seconds. A fast start must not
/// count.
TEST_F(PictureQuality, never_rises_right_after_the_machine_was_too_slow) {
  game.services.Get<Race>().player = game.world.Create("Bike");
  game.settings.SetInt("GameSettingsGroup", 3);
  quality.Start(false);
  Draw(true, 12, 62);
  EXPECT_EQ(quality.CurrentSettings(), 3) << "quality never changes during a race";
  // The slow part comes last in the same ride. An average over all 21 s would be about 48, so the
  // fast start would hide it. The row only changes after the ride, in the next call.
  Draw(true, 9, 30);
  Draw(false, 0.2, 30);
  EXPECT_EQ(quality.CurrentSettings(), 4);
  quality.SetWatched(false);
  Draw(false, 20, 10);
  EXPECT_EQ(quality.CurrentSettings(), 4) << "a window behind others may be slow";
}

TEST_F(PictureQuality, rises_again_after_a_slow_evening_unless_rides_are_always_slow) {
  game.services.Get<Race>().player = game.world.Create("Bike");
  quality.Start(false);
  // First an evening with fast rides, then one with slow rides. The pauses between them are fast
  // in both.
  for (const double ride : {62., 30.}) {
    quality.SetQualityLevel(Level::Auto);
    for (int race = 0; race < 4; ++race) {
      Draw(false, 12, 62);
      Draw(true, 12, ride);
    }
    // Slow pictures outside a ride lower the quality. A minute of fast ones then brings it back to
    // row 0 only if the rides had been fast too; otherwise the row has to stay.
    Draw(false, 40, 30);
    const int slow = quality.CurrentSettings();
    Draw(false, 60, 62);
    EXPECT_EQ(quality.CurrentSettings(), ride > 60 ? 0 : slow);
  }
}

TEST_F(PictureQuality, rises_on_a_fast_machine_with_a_slow_screen) {
  for (const int rate : {30, 50}) {
    game.settings.SetInt("GameSettingsGroup", 2);
    quality.Start(false);
    // With a screen of 30 pictures per second, 30 is the most that can be reached, so it has to
    // count as fast.
    quality.screenRate = rate;
    Draw(false, 30, rate);
    EXPECT_EQ(quality.CurrentSettings(), 0) << rate;
  }
}

TEST_F(PictureQuality, costs_no_more_with_each_lower_step) {
  using engine::Quality;
  // Null for the first row, which has no row before it to compare with. Afterwards it points to
  // `last`.
  const Quality* before = nullptr;
  Quality last;
  for (const GameSettingsGroup& row : QualityController::Settings) {
    const Quality now = QualityController::QualityOf(row);
    EXPECT_EQ(now.hasShadowMap, row.Shadow);
    EXPECT_EQ(now.blurSamples > 0, row.PostProcess);
    if (before) {
      // Each step has to change something, although no single value needs to fall.
      EXPECT_NE(now, last);
      EXPECT_LE(now.scale, last.scale);
      EXPECT_LE(now.samples, last.samples);
      EXPECT_LE(now.blurSamples, last.blurSamples);
      EXPECT_LE(now.simpleFrom, last.simpleFrom);
      EXPECT_LE(now.mostTriangles, last.mostTriangles);
    }
    last = now;
    before = &last;
  }
}

TEST(FrameRate, is_measured_over_five_seconds_and_ignores_one_hitch) {
  FPSCounter counter;
  double now = 0;
  const auto draw = [&](int pictures, double length) {
    for (; pictures > 0; --pictures) counter.Tick(now += length);
  };
  draw(60 * 9, 1 / 60.);
  EXPECT_FALSE(counter.Average()) << "the first seconds do not count";
  draw(60 * 3, 1 / 60.);
  // Counted within five seconds, this hitch would leave 277 pictures, an average of about 55. The
  // tolerance of 0.1 therefore shows that it is left out.
  draw(1, 0.4);
  ASSERT_TRUE(counter.Average());
  EXPECT_NEAR(*counter.Average(), 60, 0.1f);
  counter.Clear();
  EXPECT_FALSE(counter.Average());
}

}  // namespace
}  // namespace game
