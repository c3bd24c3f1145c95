/*
 * Loads the game's static data from a copy of the shipped files and checks sorting, error messages
 * and the import of remote values. A test damages or adds files in its own folder and then loads
 * everything again, so the shipped assets stay untouched. Each loaded service is built on a
 * Resources object that the fixture keeps until the end of the test.
 */
#include "data/static_data_service.h"

#include <gtest/gtest.h>

#include <deque>
#include <fstream>

#include "data/static_data_tables.h"
#include "engine/content/resources.h"
#include "engine/device/files.h"
#include "engine/log.h"
#include "support/folder.h"

namespace game {
namespace {

/// Copies the shipped data into a folder, where a test can replace some files.
struct Data : testing::Test {
  test::Folder folder;
  Data() {
    std::filesystem::copy("assets/StaticData", folder.path / "StaticData",
                          std::filesystem::copy_options::recursive);
    std::filesystem::copy("assets/Usernames", folder.path / "Usernames");
  }
  void Put(const char* path, std::string_view text) { std::ofstream(folder.path / path) << text; }
  StaticDataService Load() {
    engine::Resources resources(folder.path);
    return StaticDataService(_resources.emplace_back(std::move(resources)));
  }
  // Returns an empty text if loading succeeds, so a test that expects an error fails with a
  // readable comparison.
  std::string ErrorOfLoading() {
    try {
      Load();
    } catch (const std::exception& error) {
      return error.what();
    }
    return "";
  }
  // A deque, because adding at its end leaves references to earlier elements valid. A vector could
  // move them while a service from an earlier Load() is still in use.
  std::deque<engine::Resources> _resources;
};

TEST_F(Data, lists_bikes_by_price_from_the_cheapest) {
  Put("StaticData/Items/Car/Aaa.json", R"({"MotoTypeId": "Panda", "Prices": [{"Amount": 500}]})");
  Put("StaticData/Items/Car/Bbb.json", R"({"MotoTypeId": "Robo"})");
  const auto data = Load();
  const auto types = data.AllMotoTypes();
  EXPECT_EQ(types.front(), MotoTypeId::Robo) << "without a price it is free";
  int price = 0;
  for (const auto* moto : data.AllMotoStaticData()) {
    const int next = moto->Prices.empty() ? 0 : moto->Prices[0].Amount;
    EXPECT_LE(price, next) << moto->MotoName;
    price = next;
  }
}

TEST_F(Data, an_error_names_data_that_is_missing_doubled_or_wrong) {
  const auto data = Load();
  EXPECT_THROW(data.ForCar(MotoTypeId::Panda), MissingStaticData);
  EXPECT_THROW(data.ForLevel(-1), std::logic_error);
  // Levels count from 0, so the count itself is the first number without a level.
  EXPECT_THROW(data.ForLevel(data.LevelDescriptorsCount()), MissingStaticData);
  EXPECT_THROW(data.PriceForClub(static_cast<int>(data.AllClubs().size())), MissingStaticData);
  EXPECT_EQ(data.ForCountry(static_cast<Country>(99)).Country, Country::Russia) << "the first flag";

  Put("StaticData/Items/Car/Twin.json", R"({"MotoTypeId": "Cafe"})");
  EXPECT_EQ(ErrorOfLoading(), "Cafe and Twin are both the MotoStaticData Cafe = 29");
  Put("StaticData/Items/Car/Twin.json", R"({"MotoTypeId": "Coffee"})");
  EXPECT_NE(ErrorOfLoading().find("StaticData/Items/Car/Twin.json: MotoTypeId should be one of"),
            std::string::npos);
  std::filesystem::remove(folder.path / "StaticData/Items/Car/Twin.json");
  const std::string driving = *engine::ReadWholeFile("assets/StaticData/Balance/Driving.json");
  // Each call starts from the unchanged text, so the damages don't add up and each error belongs
  // to one change.
  const auto with = [&](std::string_view old, std::string_view text) {
    std::string changed = driving;
    Put("StaticData/Balance/Driving.json", changed.replace(changed.find(old), old.size(), text));
  };
  with("\"keptDistance\": 7,", "");
  EXPECT_EQ(ErrorOfLoading(), "StaticData/Balance/Driving.json: Driver.keptDistance is missing");
  with("\"mostUp\": 3", "\"mostUp\": \"high\"");
  EXPECT_NE(ErrorOfLoading().find("StaticData/Balance/Driving.json: Wreck.mostUp should be"),
            std::string::npos);
  // Restores the file first, so that the missing clubs are the only thing wrong.
  Put("StaticData/Balance/Driving.json", driving);
  std::filesystem::remove(folder.path / "StaticData/ClubsStaticData.json");
  EXPECT_EQ(ErrorOfLoading(),
            "StaticData/ClubsStaticData.json is missing: it holds the ClubsStaticData");
}

TEST_F(Data, accepts_remote_values_only_for_the_right_bike_and_level) {
  auto data = Load();
  auto& cafe = *data.Tables().motos.Find(MotoTypeId::Cafe);
  // The exported record holds whole numbers: 95.9 is cut to 95, not rounded to 96. Importing the
  // record then brings 95 back into the bike.
  cafe.MaxSpeed = 95.9f;
  MotoData record = cafe.ExportData();
  EXPECT_EQ(record.MaxSpeed, 95);
  record.UpgradeLimit.Nitro = 9;
  cafe.ImportData(record);
  EXPECT_EQ(data.ForCar(MotoTypeId::Cafe).UpgradeLimit.Nitro, 9);
  EXPECT_EQ(data.ForCar(MotoTypeId::Cafe).MaxSpeed, 95);

  const float length = data.ForLevel(3).LevelLength;
  engine::log::Capture log;
  // The record belongs to Cafe with id 29, but the target is Cross with id 1. Such a mismatch is
  // logged and the import is skipped, as it is for level 4 on level 3.
  data.Tables().motos.Find(MotoTypeId::Cross)->ImportData(record);
  data.Tables().levels.Find(3)->ImportData(data.ForLevel(4).ExportData());
  EXPECT_EQ(log.Errors(),
            "You are trying load config with id 29 for moto with id 1\n"
            "You are trying load config with id 4 for level with id 3\n");
  EXPECT_EQ(data.ForLevel(3).LevelLength, length);
}

}  // namespace
}  // namespace game
