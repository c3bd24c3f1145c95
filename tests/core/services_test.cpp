/*
 * Tests small services that other parts of the game build on: network time, the choice of the next
 * level, the log filter and the making of ids. The time tests pass their own request functions to
 * the provider, so they need no server, and they poll because answers arrive from another thread.
 * The level and log tests change the loaded tables first and then ask a service built on them.
 */
#include <gtest/gtest.h>

#include <thread>

#include "core/date_providers.h"
#include "core/log_service.h"
#include "core/random_service.h"
#include "data/level_description_service.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/content/resources.h"
#include "engine/device/network.h"
#include "engine/log.h"

namespace game {
namespace {

TEST(NetworkTime, accepts_only_a_complete_answer_from_a_server_that_knows_the_time) {
  // First byte of an answer: protocol version 3, sent by a server.
  std::array<uint8_t, 48> answer{0x1C};
  // The time stands in bytes 40 to 43 as seconds since 1900, highest byte first. 0xE6D54C00 is
  // 3872738304; less the 2208988800 seconds up to 1970 this leaves 1663749504, which is the date
  // below.
  answer[40] = 0xE6, answer[41] = 0xD5, answer[42] = 0x4C;
  EXPECT_EQ(UtcDateProvider::ReadAnswer(answer), engine::Date(2022, 9, 21, 8, 38, 24));
  EXPECT_THROW(UtcDateProvider::ReadAnswer(std::span(answer).first(47)), std::runtime_error);
  // The lowest three bits of the first byte tell who speaks: 4 in 0x1C is a server, 3 in 0x1B is a
  // client.
  answer[0] = 0x1B;
  EXPECT_THROW(UtcDateProvider::ReadAnswer(answer), std::runtime_error)
      << "a request is not an answer";
  // Assigning the array anew also clears the time bytes, and zero seconds mean the start of 1900.
  answer = {0x1C};
  EXPECT_THROW(UtcDateProvider::ReadAnswer(answer), std::runtime_error) << "the year 1900";
}

TEST(NetworkTime, is_requested_in_the_background_while_the_devices_clock_is_used) {
  engine::log::Capture log;
  engine::Network network, noNetwork(false);
  // Atomic, because the request functions count on another thread while the test reads the number.
  std::atomic<int> asked = 0;
  // Asks up to 500 times with pauses of 2 ms, so it gives up after about a second. It calls Date()
  // each time, just as the game would.
  const auto waitFor = [](auto& provider, auto isWanted) {
    for (int i = 0; i < 500; ++i) {
      if (isWanted(provider.Date())) return true;
      std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    return false;
  };

  UtcDateProvider good(network, [&] { return ++asked, engine::Date(2040, 1, 1); });
  EXPECT_LT(std::abs(good.Date().SecondsSince(engine::Date::UtcNow())), 5);
  EXPECT_TRUE(waitFor(good, [](engine::Date date) { return date.Year() == 2040; }));
  good.Date();
  EXPECT_EQ(asked, 1) << "the answer is used for an hour";
  EXPECT_FALSE(good.IsUnsure());
  // The request holds its own share of the flag, so the flag lives as long as the function that
  // reads it.
  const auto isSilent = std::make_shared<std::atomic<bool>>(true);
  UtcDateProvider slow(network, [isSilent] {
    while (*isSilent) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return engine::Date(2040, 1, 1);
  });
  EXPECT_TRUE(slow.IsUnsure());
  *isSilent = false;
  EXPECT_TRUE(waitFor(slow, [](engine::Date date) { return date.Year() == 2040; }));
  // A lifetime of 0 makes the known answer outdated at once. The request is held back again, so
  // 2040 can only come from the earlier answer.
  slow.cacheLifetime = 0;
  *isSilent = true;
  EXPECT_EQ(slow.Date().Year(), 2040) << "the known time is used until the next answer";
  *isSilent = false;

  UtcDateProvider bad(network, [&]() -> engine::Date {
    ++asked;
    throw std::runtime_error("silence");
  });
  EXPECT_TRUE(waitFor(bad, [&](engine::Date) {
    return !log.lines.empty() &&
           log.lines.back().text == "UTC Provider: failed to acquire date: silence";
  }));
  // The good provider raised asked to 1 and the failed attempt to 2. Five more calls must not add
  // to it.
  for (int i = 0; i < 5; ++i) bad.Date();
  EXPECT_EQ(asked, 2) << "no new attempt for a minute";

  UtcDateProvider offline(noNetwork, [&] { return ++asked, engine::Date(2040, 1, 1); });
  offline.Date();
  EXPECT_EQ(asked, 2);

  FakeDateProvider shifted(good), other(good);
  // The shift is shared by both objects: 5 - 2 = 3 hours show up in shifted, although it was only
  // told to add 5.
  shifted.AddHours(5);
  other.SubtractHours(2);
  EXPECT_NEAR(shifted.Date().SecondsSince(good.Date()), 3 * 3600, 1);
  shifted.Reset();
}

struct Services : testing::Test {
  engine::Resources resources{"assets"};
  StaticDataService data{resources};
};

TEST_F(Services, after_the_last_level_the_standard_ones_repeat) {
  auto& tables = data.Tables();
  // Making all levels Standard gives a known order, and level 6 is then the only one to leave out.
  for (auto* level : tables.levels.All()) level->LevelTypeId = LevelTypeId::Standard;
  tables.levels.Find(6)->LevelTypeId = LevelTypeId::MetaSpace;
  const LevelDescriptionService levels(data);
  const int count = levels.TotalLevel();
  EXPECT_EQ(levels.ForLevel(count - 1).ID, count - 1);
  EXPECT_EQ(levels.ForLevel(count).ID, 5);
  EXPECT_EQ(levels.ForLevel(count + 1).ID, 7);
  // From level 5 on there are count - 5 levels, and without level 6 count - 6. After that many the
  // round starts again at 5.
  EXPECT_EQ(levels.ForLevel(count + count - 6).ID, 5);
  const float length = levels.ForLevel(3).LevelLength;
  // Percentages are rounded down, so 0.9999 gives 99, and they stay between 0 and 100 beyond both
  // ends of the level.
  for (const auto& [share, percent] : {std::pair(0.25f, 25), {0.9999f, 99}, {1.5f, 100}, {-1.f, 0}})
    EXPECT_EQ(levels.GetProgressOnLevel(3, length * share), percent);
}

TEST_F(Services, a_log_line_needs_all_its_categories_switched_on) {
  // Switches on two categories: analytics and states.
  data.Tables().gameConfig->EditorLog = static_cast<LogCategory>(3);
  LogService service;
  service.Constructor(data);
  engine::log::Capture log;
  // Categories are bits. 3 is 1 + 2 and passes, while 9 is 8 + 1 and is dropped because 8 is off.
  // 0 asks for no category and passes as well.
  for (const int category : {0, 1, 2, 3, 8, 9})
    service.Log(static_cast<LogCategory>(category), std::to_string(category), "Hud");
  std::string written;
  for (const auto& line : log.lines) written += line.text + ", ";
  EXPECT_EQ(written, "0 (Hud), 1 (Hud), 2 (Hud), 3 (Hud), ");
}

TEST(Ids, are_never_used_twice) {
  // nextLaunch stands for a later start of the game. It knows nothing of the ids that random gave
  // out, yet its first id has to be higher than all of them.
  RandomService random, nextLaunch;
  int64_t last = 0;
  for (int i = 0; i < 1000; ++i) {
    const int64_t id = random.GenerateId();
    EXPECT_GT(id, last);
    last = id;
  }
  std::this_thread::sleep_for(std::chrono::milliseconds(3));
  EXPECT_GT(nextLaunch.GenerateId(), last);
}

}  // namespace
}  // namespace game
