/*
 * Runs the game loop with windows that are offscreen or absent, and its frame clock with made-up
 * screens. The loop tests measure real time with a stopwatch and compare it with the frames and
 * pictures counted. The clock tests need no waiting, as they pass the moments of the pictures in
 * as numbers. The tests of the focus push window events from a second thread while the loop runs,
 * and must join that thread before they check the result.
 */
#include "app/game_loop.h"

#include <SDL2/SDL.h>
#include <epoxy/gl.h>
#include <gtest/gtest.h>

#include <atomic>
#include <random>
#include <thread>

#include "app/report.h"
#include "engine/audio/audio.h"
#include "engine/device/clock.h"
#include "engine/device/input.h"
#include "engine/device/window.h"
#include "engine/scene/scene.h"
#include "flow/whole_game.h"
#include "support/folder.h"
#include "support/own_level.h"

namespace app {
namespace {

using engine::WindowMode;

/// Takes too long for each frame, on purpose. Fills the frame with a shade of red that depends on
/// the time.
struct SlowPainter : engine::FrameSystem {
  // As long as three frames of the game, so the loop has to leave out pictures to keep up.
  std::chrono::milliseconds time{50};
  std::atomic<int> stills = 0;    // how many pictures showed the same moment as the one before
  double shown = 0;               // time of the last picture, s
  std::function<void()> atFirst;  // called with the first picture
  void Draw() override {
    // Emptied before it is called, so it runs for one picture only.
    if (const auto first = std::exchange(atFirst, nullptr)) first();
    // The exchange stores the present moment and returns the one before. If they are equal, the
    // game has not moved on and the picture counts as a still.
    stills += std::exchange(shown, engine::Time::RealNow()) == engine::Time::RealNow();
    std::this_thread::sleep_for(time);
    glClearColor(static_cast<float>(engine::Time::RealNow()), 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
  }
};

// Window, input and world are new for each Run and gone after it. What a test checks afterwards,
// the painter, the report and the number of frames, lives in the fixture.
struct Loop : testing::Test {
  void Run(const Options& options) {
    engine::Window window({.mode = options.window, .width = 36, .height = 64});
    engine::Input input;
    engine::World world;
    world.AddSystem(painter);
    GameLoop(options, window, input, world, report).Run();
    frames = engine::Time::Frame();
  }
  SlowPainter painter;
  RunReport report{{}};
  int64_t frames = 0;
};

TEST_F(Loop, slow_drawing_skips_pictures_but_no_frames) {
  const test::Folder folder;
  const engine::Stopwatch watch;
  Run({.window = WindowMode::Offscreen,
       .seconds = 0.6,
       .shots = {{0.2, folder.path / "a.png"}, {0.6, folder.path / "b.png"}}});
  // 0.6 s at 60 frames a second. At 50 ms each, only about 12 pictures fit into that time.
  EXPECT_EQ(frames, 36);
  EXPECT_GT(watch.Seconds(), 0.5) << "at the speed of the game";
  EXPECT_LT(report.values.pictures, 20);
  EXPECT_GT(report.values.pictures, 1);
  EXPECT_EQ(folder.Names(), (std::vector<std::string>{"a.png", "b.png"}));
  EXPECT_NEAR(report.values.gameSeconds, 0.6, 0.001);
}

TEST_F(Loop, the_game_keeps_its_speed_if_drawing_is_a_little_too_fast) {
  // A frame lasts 16.7 ms. Without waiting, 90 frames would be over after 1.26 s instead of 1.5 s.
  painter.time = std::chrono::milliseconds(14);
  const engine::Stopwatch watch;
  Run({.window = WindowMode::Offscreen, .seconds = 1.5});
  EXPECT_EQ(frames, 90);
  EXPECT_GT(watch.Seconds(), 1.45);
}

/// Shows pictures on a screen that shows `rate` of them a second. Each comes a little early or
/// late, and drawing takes `drawTime`. Returns how many times a drawn frame did not move the game
/// on by the time for which the frame before it was shown.
int UnevenPictures(FrameClock& clock, double rate, double seconds, double drawTime = 0,
                   double start = 0) {
  // Has its default seed, so the jitter is the same in each run of the tests.
  std::mt19937 chance;
  std::normal_distribution<double> jitter(0, 0.0005);  // s
  int uneven = 0;
  for (double shown = start; shown < start + seconds;) {
    clock.Follow(static_cast<int>(rate));  // the system reports 59 for 59.94
    // A frame stays for as many pictures as the clock wants or as drawing needs, whichever is
    // more: 1.5 periods of drawing take 2. The tiny subtraction keeps a product just above a whole
    // number from being rounded up to the next.
    const double pictures =
        std::max<double>(clock.PicturesForEach(), std::ceil(drawTime * rate - 1e-9));
    shown += pictures / rate;
    // The jitter changes only what the clock is told. It is not added to `shown`, so it cannot
    // build up.
    const int frames = clock.FramesDue(shown + jitter(chance));
    // At 59.94 Hz with 2 pictures, 60 * 2 / 59.94 rounds to 2 frames. At 30 Hz each picture has to
    // move the game on by 2.
    uneven += frames != std::lround(clock.FrameRate() * pictures / rate);
  }
  return uneven;
}

TEST(FrameClock, each_picture_of_any_screen_moves_the_game_on_by_the_same_time) {
  for (const double rate : {30., 48., 50., 59.94, 60., 60.05, 71.91, 74.97, 85., 90., 99.95, 119.88,
                            120., 143.86, 144., 164.92, 239.76, 240.}) {
    FrameClock clock(0);
    // A few uneven pictures are allowed while the clock finds the rate of the screen.
    EXPECT_LE(UnevenPictures(clock, rate, 9), 2) << rate;
    EXPECT_GE(clock.FrameRate(), 60) << rate;
    EXPECT_EQ(clock.PicturesForEach(), rate < 200 ? 1 : 2) << rate;
  }
}

TEST(FrameClock, a_slow_phone_shows_every_second_or_third_picture_evenly) {
  for (const int pictures : {2, 3}) {
    FrameClock clock(0);
    EXPECT_LE(UnevenPictures(clock, 59.94, 60, pictures / 60.), 5);
    EXPECT_EQ(clock.FrameRate(), 60);
  }
}

TEST(FrameClock, a_fast_screen_shows_half_as_many_pictures_while_nobody_plays_or_drawing_is_slow) {
  for (const int rate : {90, 120, 144}) {
    SCOPED_TRACE(rate);
    // Half of 90 would be 45 pictures a second, so that screen keeps showing each one; 120 and 144
    // go down to 60 and 72.
    const int half = rate < 120 ? 1 : 2;
    FrameClock clock(0);
    // No use is noted in these 11 s, which is long enough to count as nobody playing.
    UnevenPictures(clock, rate, 11);
    EXPECT_EQ(clock.PicturesForEach(), half) << "nobody plays";
    clock.NoteUse();
    clock.Follow(rate);
    EXPECT_EQ(clock.PicturesForEach(), 1);
    // Each call starts where the last one ended, at 11, 15 and 18 s, so time never runs backwards
    // for the clock. Slow drawing for 4 s changes nothing yet; 3 s more do.
    UnevenPictures(clock, rate, 4, 1.5 / rate, 11);
    EXPECT_EQ(clock.PicturesForEach(), 1) << "slow for a moment";
    UnevenPictures(clock, rate, 3, 1.5 / rate, 15);
    EXPECT_EQ(clock.PicturesForEach(), half);
    EXPECT_EQ(clock.FrameRate(), rate) << "the game itself is never slower";
    UnevenPictures(clock, rate, 11, 0, 18);
    clock.NoteUse();
    clock.Follow(rate);
    EXPECT_EQ(clock.PicturesForEach(), 1) << "something else was slow, such as loading";
  }
}

TEST_F(Loop, without_a_screen_it_draws_nothing_and_does_not_wait) {
  const engine::Stopwatch watch;
  Run({.window = WindowMode::Headless, .seconds = 600});
  // 600 s at 60 frames a second, all of them run in less than a minute.
  EXPECT_EQ(frames, 36000);
  EXPECT_LT(watch.Seconds(), 60);
  EXPECT_EQ(report.values.pictures, 0);
}

void Tell(SDL_WindowEventID what) {
  // SDL copies the event into its queue, so a local one will do, and pushing is allowed from
  // another thread.
  SDL_Event event{.type = SDL_WINDOWEVENT};
  event.window.event = static_cast<Uint8>(what);
  SDL_PushEvent(&event);
}
/// Tells the game that another window has taken the focus, or has given it back.
void TellFocus(bool isHere) {
  Tell(isHere ? SDL_WINDOWEVENT_FOCUS_GAINED : SDL_WINDOWEVENT_FOCUS_LOST);
}

TEST_F(Loop, a_window_that_is_seen_again_without_the_focus_is_drawn_once) {
  const auto waitUntil = [](const auto& condition) {
    // Gives up after about 5 s, so a condition that is never met makes the test fail instead of
    // hang.
    for (int i = 0; i < 1000 && !condition(); ++i)
      std::this_thread::sleep_for(std::chrono::milliseconds(5));
  };
  std::thread player;
  // Starts with the first picture, when the loop is surely running.
  painter.atFirst = [&] {
    player = std::thread([&] {
      Tell(SDL_WINDOWEVENT_FOCUS_LOST);
      waitUntil(engine::audio::IsPaused);  // the game stands still
      Tell(SDL_WINDOWEVENT_EXPOSED);
      waitUntil([&] { return painter.stills > 0; });
      // Leaves time for a second still, which would be one too many.
      std::this_thread::sleep_for(std::chrono::milliseconds(100));
      // Without the focus the game stands still, so the loop would never get to its 0.3 s.
      Tell(SDL_WINDOWEVENT_FOCUS_GAINED);
    });
  };
  Run({.window = WindowMode::Offscreen, .seconds = 0.3});
  player.join();
  EXPECT_EQ(painter.stills, 1);
}

TEST(Focus, while_another_window_has_it_a_race_stands_still_and_then_shows_the_pause) {
  enum class When { Loading, Duel, Race };
  struct Case {
    const char* what;
    When when;
    bool ridesOn = false;  // true if the player touches the road after coming back
  };
  const Case cases[] = {{"loading", When::Loading},
                        {"duel", When::Duel},
                        {"race", When::Race},
                        {"the player goes on with the duel", When::Duel, true}};
  engine::Window window({.mode = WindowMode::Headless});
  for (const Case& c : cases) {
    SCOPED_TRACE(c.what);
    game::WholeGame game({.change = ::test::BecomesOwn("city_fast")});
    using namespace game::LevelStates;
    if (c.when == When::Duel) ASSERT_TRUE(game.RunUntilIn<DragRace>());
    if (c.when == When::Race) ASSERT_TRUE(game.RunUntilIn<RaceLoop>());
    // After 0.1 s the game is still loading; 2.5 s lead into the middle of the duel or race.
    game.Run(c.when == When::Loading ? 0.1 : 2.5);
    TellFocus(false);
    // Started before the thread. The loop is asked for only 0.1 s of game, so more than 0.3 s on
    // this watch shows that it stood still until the focus came back.
    const engine::Stopwatch watch;
    std::thread player([] {
      std::this_thread::sleep_for(std::chrono::milliseconds(300));
      TellFocus(true);
    });
    RunReport report{{}};
    const auto run = [&](double seconds) {
      const Options options{.window = WindowMode::Headless,
                            .seconds = engine::Time::RealNow() + seconds};
      GameLoop(options, window, game.input, game.game.world, report).Run();
    };
    run(0.1);
    player.join();
    EXPECT_GT(watch.Seconds(), 0.3);
    if (c.ridesOn) game.input.Press({700, 700});
    // Gives loading and the duel time to get to the race, where the pause is then shown. Only a
    // touch after coming back prevents it.
    if (c.when != When::Race) run(12);
    EXPECT_EQ(game.levelMachine.IsIn<Pause>(), !c.ridesOn);
  }
}

}  // namespace
}  // namespace app
