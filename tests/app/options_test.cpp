/*
 * Turns lists of command-line arguments into Options through one small helper and compares the
 * fields, or the text of the thrown OptionError, with what is expected. The first test covers
 * accepted arguments and defaults, the second refused ones. No state passes from one test to the
 * other, so their order is free.
 */
#include "app/options.h"

#include <gtest/gtest.h>

using app::OptionError;
using app::Options;
using engine::WindowMode;

namespace {
Options Read(std::vector<std::string> arguments) {
  return app::ReadOptions(arguments);
}
}  // namespace

TEST(Options, say_how_the_game_runs) {
  const Options options =
      Read({"--offscreen", "--level", "7", "--seed=12", "--seconds", "1.5", "--pilot", "--shot",
            "9:out/b.png", "--shot", "0.5:C:a.png", "--data", "/tmp/x", "--sound", "out/ride.wav"});
  EXPECT_EQ(options.window, WindowMode::Offscreen);
  EXPECT_EQ(options.level, 7);
  EXPECT_EQ(options.seed, 12u);
  EXPECT_EQ(options.seconds, 1.5);
  EXPECT_TRUE(options.hasPilot);
  ASSERT_EQ(options.shots.size(), 2u);
  // The shots come out in order of time, not in the order given: 9 was first on the command line,
  // but 0.5 is at index 0. Only the first colon separates, so a file name may contain one.
  EXPECT_EQ(options.shots[0].second, 0.5);
  EXPECT_EQ(options.shots[0].file, "C:a.png");
  EXPECT_EQ(options.data, "/tmp/x");
  EXPECT_EQ(options.sound, "out/ride.wav");

  const auto fetches = Read({"--fetch", "coast_dawn:8", "--fetch", "Moto/Cafe:0.5:2"}).fetches;
  ASSERT_EQ(fetches.size(), 2u);
  EXPECT_EQ(fetches[0].address, "coast_dawn");
  EXPECT_EQ(fetches[0].seconds, 8);
  EXPECT_EQ(fetches[0].breaks, 0);
  EXPECT_EQ(fetches[1].breaks, 2);

  EXPECT_EQ(Read({}).window, WindowMode::Screen);
  EXPECT_FALSE(Read({}).data.empty()) << "progress always has a place";
}

TEST(Options, an_error_names_the_wrong_option) {
  // A value that starts with two dashes counts as the next option, but '-1' is taken as a value
  // and then refused.
  const std::pair<std::vector<std::string>, const char*> cases[] = {
      {{"--levle", "3"}, "there is no option '--levle'"},
      {{"--level"}, "--level needs N after it"},
      {{"--data", "--pilot"}, "--data needs DIR after it"},
      {{"--level", "3a"}, "--level should be a level, 0 or more, not '3a'"},
      {{"--level", "-1"}, "--level should be a level, 0 or more, not '-1'"},
      {{"--seconds", "nan"}, "--seconds should be a number of seconds, not 'nan'"},
      {{"--shot", "3"}, "--shot should be SECOND:FILE.png, not '3'"},
      {{"--fetch", "coast"},
       "--fetch should be ADDRESS:SECONDS or ADDRESS:SECONDS:FAILURES, not 'coast'"},
      {{"--pilot=yes"}, "--pilot takes no value"},
      {{"--headless", "--offscreen"},
       "--offscreen can't be combined: choose --offscreen or --headless"},
      {{"--headless", "--shot", "1:a.png"}, "--shot doesn't work with --headless: use --offscreen"},
  };
  for (const auto& [arguments, message] : cases) {
    try {
      Read(arguments);
      // Reports without leaving the loop, so the remaining cases still run.
      ADD_FAILURE() << arguments[0] << " was accepted";
    } catch (const OptionError& error) {
      EXPECT_STREQ(error.what(), message);
    }
  }
}
