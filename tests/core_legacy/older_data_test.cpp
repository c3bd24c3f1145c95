/*
 * Checks the older parameters and the older save files, each stored under the name of its record.
 * The parameters are built from a list of campaign lengths and bonus rewards, then asked for
 * single levels or written to the log. The file tests go through DataProvider, which reads and
 * writes in a SaveFolder below a temporary place.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "data/firebase_parameters.h"
#include "engine/log.h"
#include "save/data_provider.h"
#include "support/folder.h"

namespace game::legacy {
namespace {

namespace fs = std::filesystem;

// Fifty levels of length 2000 and two bonus levels with rewards of 100 and 200.
CampaignResources Campaign() {
  return {std::vector<float>(50, 2000), {100, 200}};
}

TEST(OlderParameters, have_an_entry_for_each_campaign_level) {
  const FirebaseParameters parameters(Campaign());
  const CampaignLevel current{7, false, 1234};
  const auto& list = parameters.LevelSettings;
  // Indexes start at 0 but _level starts at 1, so index 49 is level 50 and index 50 is out of
  // range. With true as the last argument, index 50 gives the current level and its length 1234
  // instead of an exception.
  EXPECT_EQ(list.GetSettings({0, false}, current, false)._level, 1);
  EXPECT_EQ(list.GetSettings({49, false}, current, false)._level, 50);
  EXPECT_THROW(list.GetSettings({50, false}, current, false), std::out_of_range);
  EXPECT_EQ(list.GetSettings({50, false}, current, true).Length(), 1234);
  EXPECT_EQ(parameters.BonusLevelSettings.GetSettings({1, true}, current).Reward(), 200);
  EXPECT_EQ(parameters.BonusLevelSettings.GetSettings({1, false}, current).Reward(), 0);
  EXPECT_THROW(parameters.BonusLevelSettings.GetSettings({2, true}, current), std::out_of_range);
  // 49 lengths are too few and are refused, while 60 simply give more levels.
  EXPECT_THROW(FirebaseParameters({std::vector<float>(49), {}}), engine::ContentError);
  const FirebaseParameters longer({std::vector<float>(60, 2000), {}});
  EXPECT_EQ(longer.LevelSettings.GetSettings({59, false}, current, false)._level, 60);
}

TEST(OlderParameters, are_logged_with_decimal_points_and_names) {
  engine::log::Capture log;
  FirebaseParameters(Campaign()).Verbalize();
  ASSERT_EQ(log.lines.size(), 1u);
  EXPECT_NE(log.lines[0].text.find("\nNitroCapacityUpgradeStep - 0.075\n"), std::string::npos);
  EXPECT_NE(log.lines[0].text.find("\nRaceOpponentMaxDistance - -600.0\n"), std::string::npos);
  EXPECT_NE(log.lines[0].text.find("\nDailyBonusVariant - WatchAD\n"), std::string::npos);
}

struct ZoneData {
  static constexpr auto SavedAs = "ZoneData";
  RECORD(ZoneData);
  FIELD(int, Stars) = 0;
};

class OlderFiles : public testing::Test {
 protected:
  const test::Folder place;
  // One level below the temporary place, so a file that got out of the data folder would not land
  // among the expected ones.
  const fs::path folder = place.path / "data";
  engine::SaveFolder saves{folder};
  DataProvider files{saves};
};

TEST_F(OlderFiles, are_named_after_their_record) {
  ZoneData zone;
  EXPECT_FALSE(files.TryLoad(zone, "Desert"));
  files.Save(ZoneData{.Stars = 3}, "Desert");
  EXPECT_TRUE(fs::exists(folder / "ZoneData_Desert.json"));
  EXPECT_TRUE(files.TryLoad(zone, "Desert"));
  EXPECT_EQ(zone.Stars, 3);
  // Slashes in the name become underscores, so the file stays in the folder.
  files.Save(ZoneData{}, "../../escape");
  EXPECT_TRUE(fs::exists(folder / "ZoneData_.._.._escape.json"));
}

TEST_F(OlderFiles, that_are_cut_off_count_as_missing_and_are_kept) {
  std::ofstream(folder / "ZoneData_.json") << "{\"Sta";
  ZoneData zone{.Stars = 1};
  engine::log::Capture log;
  EXPECT_FALSE(files.TryLoad(zone));
  // A failed load leaves the record as the caller filled it.
  EXPECT_EQ(zone.Stars, 1);
  EXPECT_TRUE(fs::exists(folder / "ZoneData_.json.unreadable-1"));
}

TEST_F(OlderFiles, are_deleted_by_a_wipe_and_not_written_again) {
  files.Save(ZoneData{});
  files.Save(ZoneData{});
  // Players choose the folder with `--data`, so it may contain other files, which must stay.
  std::ofstream(folder / "report.json") << "{}";
  fs::create_directories(folder / "deep");
  std::ofstream(folder / "deep" / "Other_.json") << "{}";
  files.DeleteAll();
  // From here on a save only logs a message, so the wiped files can't come back.
  files.StopSaving();
  engine::log::Capture log;
  files.Save(ZoneData{});
  EXPECT_TRUE(fs::exists(folder / "deep" / "Other_.json"));
  fs::remove_all(folder / "deep");
  for (const auto& left : fs::directory_iterator(folder))
    EXPECT_EQ(left.path().filename(), "report.json");
  EXPECT_EQ(log.lines.at(0).text, "Progress save skiped in progress clean mode");
}

}  // namespace
}  // namespace game::legacy
