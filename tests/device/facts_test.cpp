/*
 * Checks what the game learns from the device: dates, language, machine facts, web addresses and
 * vibration. Time zone and language come from environment variables, which the tests set and
 * remove again, so these tests change state of the whole process.
 */
#include "engine/device/facts.h"

#include <gtest/gtest.h>

#include "engine/device/clock.h"
#include "engine/device/haptics.h"
#include "engine/log.h"

namespace engine {
namespace {

TEST(Date, is_read_as_it_was_written_and_knows_its_weekday) {
  const Date date(2024, 2, 29, 17, 5, 9);
  EXPECT_EQ(date.Text(), "02/29/2024 17:05:09");
  EXPECT_EQ(Date::Parse(date.Text()), date);
  EXPECT_EQ(date.Weekday(), 4);  // Thursday
  EXPECT_EQ(Date(2024, 3, 3).Weekday(), 0);
  // From 17:05:09 to midnight it is 6 h 54 min 51 s, which is 21600 + 3240 + 51 = 24891 seconds.
  // 2024 is a leap year, so the next day after February 29 is March 1.
  EXPECT_EQ(date.PlusSeconds(24891), Date(2024, 3, 1));
  EXPECT_EQ(Date(2024, 3, 1).SecondsSince(date), 24891);
  // The argument counts milliseconds, not seconds.
  EXPECT_EQ(Date::FromUnix(1'663'749'504'000), Date(2022, 9, 21, 8, 38, 24));
  EXPECT_EQ(Date().Text(), "01/01/0001 00:00:00");
  for (const char* wrong : {"", "02/30/2024 00:00:00", "02/29/2024 24:00:00", "02/29/2024", "x",
                            "02/29/2024 17:05:09 "})
    EXPECT_FALSE(Date::Parse(wrong)) << wrong;
}

TEST(Date, converts_to_local_time) {
  // Central European time: one hour ahead of UTC in winter, two in summer. The rule is spelled
  // out, so no time zone database is needed.
  setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
  tzset();
  EXPECT_EQ(Date(2024, 1, 1, 12).ToLocal(), Date(2024, 1, 1, 13));
  EXPECT_EQ(Date(2024, 7, 1, 12).ToLocal(), Date(2024, 7, 1, 14));
  unsetenv("TZ");
  tzset();
}

TEST(DeviceFacts, know_the_players_language) {
  struct Case {
    const char *set, *language, *culture;
  };
  for (const Case& one : {Case{"de_AT.UTF-8", "German", "de-AT"}, Case{"C.UTF-8", "English", "en"},
                          Case{"fa_IR", "Persian", "fa-IR"}, Case{"", "English", "en"}}) {
    setenv("LC_ALL", one.set, 1);
    // Removes the other language variables, so that the empty LC_ALL in the last case really means
    // that no language is set.
    unsetenv("LC_MESSAGES");
    unsetenv("LANG");
    const DeviceFacts facts = DeviceFacts::Read();
    EXPECT_EQ(facts.language, one.language) << one.set;
    EXPECT_EQ(facts.culture, one.culture) << one.set;
  }
  unsetenv("LC_ALL");
}

TEST(DeviceFacts, describe_this_machine_and_never_change) {
  const DeviceFacts facts = DeviceFacts::Read();
  EXPECT_EQ(facts.id.size(), 32u);
  EXPECT_EQ(facts.id, DeviceFacts::Read().id);
  EXPECT_GT(facts.memory, 100);
  EXPECT_FALSE(facts.system.empty() || facts.model.empty() || facts.processor.empty());
}

TEST(OpenWebAddress, opens_web_addresses_only) {
  log::Capture log;
  for (const char* wrong : {"/etc/passwd", "file:///etc/passwd", "-h", "javascript:alert(1)"})
    EXPECT_FALSE(OpenWebAddress(wrong));
}

TEST(Haptics, are_stronger_for_heavy_hits) {
  float heavy = 0, light = 0;
  Haptics haptics([&](float h, float l, float) { heavy = h, light = l; });
  haptics.Play(Haptic::LightImpact);
  const float weak = heavy + light;
  haptics.Play(Haptic::HeavyImpact);
  EXPECT_GT(heavy + light, 3 * weak);
  // An amplitude of 0 must still reach the callback: the values of the hit before would otherwise
  // remain, and the sum would not be 0.
  haptics.SetAmplitude(Haptic::HeavyImpact, 0);
  haptics.Play(Haptic::HeavyImpact);
  EXPECT_EQ(heavy + light, 0);
  Haptics().Play(Haptic::Failure);  // without a gamepad this must do nothing
}

}  // namespace
}  // namespace engine
