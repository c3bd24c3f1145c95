// Tests that the game can read saved games of earlier versions. For this, names of files, keys and
// fields must stay the same.
#include <gtest/gtest.h>

#include "app/game.h"
#include "classic/bikes/car_storage.h"
#include "classic/endless/endless.h"
#include "classic/heist/heist_manager.h"
#include "classic/levels/cyber_manager.h"
#include "classic/levels/job_manager.h"
#include "classic/levels/race_manager.h"
#include "classic/levels/zone.h"
#include "classic/missions/mission_list.h"
#include "classic/purse/archive.h"
#include "classic/purse/game_money.h"
#include "classic/purse/gifts.h"
#include "classic/purse/player_stats.h"
#include "classic/rivals/rival_difficult.h"
#include "classic/rivals/tournament_rivals.h"
#include "classic/tourney/tourney.h"
#include "engine/device/files.h"
#include "engine/log.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "save/save_load_service.h"
#include "sound/settings_service.h"
#include "support/folder.h"
#include "ui/save_notice.h"

namespace {

namespace fs = std::filesystem;

/// Puts an element into each list, so that the names of the element's fields are saved, too.
void FillLists(const engine::RecordType& type, void* record) {
  // Walks through the fields and calls itself for records, so lists inside nested records are
  // filled as well.
  type.ForEach(record, [](std::string_view, engine::FieldRef field) {
    using Kind = engine::FieldType::Kind;
    if (field.type->kind == Kind::List) {
      // The list must get its element first, because an empty one has nothing that `Element(0)`
      // could refer to. From then on, `field` stands for that element, so a list of records is
      // entered by the check below.
      field.type->renew(field.place, 1);
      field = field.Element(0);
    }
    if (field.type->kind == Kind::Record) FillLists(field.type->record(), field.place);
  });
}

// Joins the file name and the JSON of a fresh record in one string. One comparison thus covers the
// name of the file, the names and order of the fields, and their default values.
template <class Record>
std::string Format() {
  Record record;
  FillLists(Record::Fields(), &record);
  return game::legacy::DataProvider::FileOf<Record>("") + " " + engine::ToJson(record);
}

TEST(SavedNames, of_classic_files_and_fields_never_change) {
  // The left side comes from the current code, the right side is written out by hand. Defaults
  // such as `"League":2` or `"CarID":-1` are part of the format, too. Lists show one element only
  // because `FillLists` has put it there.
  const std::pair<std::string, const char*> formats[] = {
      {Format<classic::CarsData_List>(),
       R"(CarsData_List_.json {"SelectedCar":0,"carsDATA":[{"carID":0,"Steps":{"Speed":0,)"
       R"("Handling":0,"Armor":0},"SkinPattern":0}]})"},
      {Format<classic::EndlessRows>(),
       R"(EndlessRows_.json {"Leader":{"Rank":0,"Score":0,"Name":""},"Player":{"Rank":0,)"
       R"("Score":0,"Name":""},"Favorites":[{"Rank":0,"Score":0,"Name":""}]})"},
      {Format<classic::MissionListData>(),
       R"(MissionListData_.json {"ReadedMission":[""],"ClosetMission":[""],)"
       R"("progress":[{"Name":"","Current":0}],"Slots":[{"Name":"","Slot":0}]})"},
      {Format<classic::PlayerStatsData>(),
       R"(PlayerStatsData_.json {"RegularCurrency":0,"GoldCurrency":0,"RewardSeries":0,)"
       R"("LastRewardDay":0,"RewardDays":[{"Day":0,"Series":0}],"PlayerNickName":"",)"
       R"("FreeTicketsDate":"","TotalScore":0,"DailySequence":1,"DailyBonusDay":0,)"
       R"("BonusDays":[0],"DayMisseds":[0],"DayAvaliables":[0],)"
       R"("MissionBigRewardUserProgress":{"BigMissionLevel":0,"BigMissionProgress":0},)"
       R"("EndlessRecord":0.0,"EndlessRecordCar":0,"EndlessRecordSendedSuccessful":false})"},
      {Format<classic::RivalHistory>(), R"(RivalHistory_.json {"_results":[0]})"},
      {Format<classic::TourneyProgress>(),
       R"(TourneyProgress_.json {"_tourneyID":{"_id":"","_day":0},"WaitingScore":0,)"
       R"("SeenScore":0,"Result":{"Rank":0,"League":2,"NewLeague":2,"Gems":0,"Tickets":0,)"
       R"("Colour":{"CarID":-1,"SkinID":0}}})"},
      {Format<classic::TourneyRivalsList>(),
       R"(TourneyRivalsList_.json {"enemy":[{"_name":"","_country":0,"_skill":1.0}]})"},
      {Format<classic::UnfinishedSave>(),
       R"(UnfinishedSave_.json {"Places":[{"Kind":0,"Name":"","Content":"","Number":0,)"
       R"("Measure":0.0}]})"},
      {Format<classic::ZoneData>(),
       R"(ZoneData_.json {"_progress":0,"_isOpen":false,"_ids":[0],"_idsComplited":[0],)"
       R"("_idsPerfect":[0],"_idsRescued":[0]})"},
  };
  // If this fails after a change of a record, the record has to return to its old form. A changed
  // text on the right would only hide that existing saves no longer fit.
  for (const auto& [now, ever] : formats) EXPECT_EQ(now, ever);
}

// Gives each test its own copy of one saved game. The tests write into this copy, so the files in
// tests/saves stay as they are.
struct OldPlayer : testing::Test {
  engine::log::Capture log;
  const test::Folder folder;

  OldPlayer() { fs::copy("tests/saves/player-1.10", folder.path, fs::copy_options::recursive); }
};

/// Reads saved games that earlier versions of the game have written.
TEST(SavedPlayers, from_older_versions_keep_their_progress) {
  struct Player {
    const char* folder;
    int money, level;
    size_t bikes, missions;
    int gems, tickets, progress;  // these three belong to the classic game
  };
  // The numbers follow the order of the fields above. The first row, for example, means 5374
  // money, level 12, 3 bikes and no passed mission, then 16790 gems, 12 tickets and progress 5.
  constexpr Player Players[] = {{"player-1.10", 5374, 12, 3, 0, 16790, 12, 5},
                                {"player-before-checksums", 15396, 22, 6, 10, 15315, 10, 1},
                                {"player-with-checksums", 1826, 8, 3, 1, 9710, 23, 3}};
  for (const Player& one : Players) {
    SCOPED_TRACE(one.folder);
    const test::Folder folder;
    // The game writes into its data folder, so it gets a copy here as well, and a fresh one for
    // each player.
    fs::copy(fs::path("tests/saves") / one.folder, folder.path, fs::copy_options::recursive);
    engine::log::Capture log;
    {
      app::Game game({.assets = "assets", .data = folder.path, .scene = "ClassicSplash"});
      auto& services = game.services;
      const auto player = services.Get<game::ISaveLoadService>().LoadProgress();
      ASSERT_TRUE(player);
      EXPECT_EQ(player->Progress.Money, one.money);
      EXPECT_EQ(player->Progress.Level, one.level);
      EXPECT_EQ(player->Moto.Bought.size(), one.bikes);
      EXPECT_EQ(player->Mission.Passed.size(), one.missions);
      // Gems are the regular currency of the classic game and tickets its gold currency.
      EXPECT_EQ(services.Get<classic::PlayerStats>().RegularCurrency(), one.gems);
      EXPECT_EQ(services.Get<classic::PlayerStats>().GoldCurrency(), one.tickets);
      EXPECT_EQ(services.Get<classic::JobManager>().Progress(), one.progress);
    }
    // The game has already been destroyed here, so errors while it closes count as well.
    EXPECT_EQ(log.Errors(), "");
  }
}

TEST_F(OldPlayer, finds_each_value_under_its_old_key) {
  {
    // The block closes this store before the game opens the same folder.
    engine::SettingsStore settings(folder.path);
    const char* const keys[] = {"Progress",      "RaceProgress",  "CyberProgress",
                                "StageProgress", "money_current", "CyclesBalance"};
    // Each key gets a different number, from 2 for `Progress` to 7 for `CyclesBalance`. If two
    // keys were mixed up, two of the checks below would fail.
    for (int i = 0; i < 6; ++i) settings.SetInt(keys[i], 2 + i);
  }
  engine::WriteWholeFile(folder.path / "UnlockedBonusPatterns_.json",
                         R"({"Data":[{"CarID":3,"SkinID":2}]})");
  app::Game game({.assets = "assets", .data = folder.path, .scene = "ClassicSplash"});
  auto& services = game.services;
  EXPECT_TRUE(services.Get<classic::UnlockedPatterns>().IsUnlocked(3, 2));
  EXPECT_EQ(services.Get<classic::JobManager>().Progress(), 2);
  EXPECT_EQ(services.Get<classic::RaceManager>().Progress(), 3);
  EXPECT_EQ(services.Get<classic::CyberManager>().Progress(), 4);
  // The name of this key differs from that of its manager: the heists are stored under
  // `StageProgress`, the fourth key, with the value 5.
  EXPECT_EQ(services.Get<classic::HeistManager>().Progress(), 5);
  EXPECT_EQ(services.Get<classic::GameMoney>().Current(), 6);
  EXPECT_EQ(services.Get<classic::RivalDifficult>().CyclesBalance(), 7);
}

/// Each of these wrong values has once caused a real fault: players lost all money or bikes, or the
/// game did not start anymore.
TEST_F(OldPlayer, loses_nothing_else_through_a_single_wrong_value) {
  struct Case {
    const char *file, *from, *to;
  };
  // The cases are a number far too large for an int, a negative count, an object in place of a
  // list, an unknown setting, an emptied list and a negative progress. The player's data are a
  // JSON text inside the JSON of settings.store, so their quotes have a backslash in the file, and
  // the search text needs it as well.
  const Case cases[] = {
      {"PlayerStatsData_.json", R"("EndlessRecordCar":0)", R"("EndlessRecordCar":1e308)"},
      {"PlayerStatsData_.json", R"("DailySequence":1)", R"("DailySequence":-7)"},
      {"PlayerStatsData_.json", R"("DayMisseds":[])", R"("DayMisseds":{"new":true})"},
      {"settings.store", R"("LaunchCount": 1)", R"("LaunchCount": 1, "SomethingNew": true)"},
      {"settings.store", R"(\"Bought\":[26,27,25])", R"(\"Bought\":[])"},
      {"settings.store", R"("LaunchCount": 1)", R"("LaunchCount": 1, "CyberProgress": -1)"},
  };
  for (const Case& one : cases) {
    // Overwrites what the last round left behind. Otherwise its wrong value, or what the game
    // saved after it, would mix with the next case.
    fs::copy("tests/saves/player-1.10", folder.path,
             fs::copy_options::recursive | fs::copy_options::overwrite_existing);
    std::string text = engine::ReadWholeFile(folder.path / one.file).value();
    const size_t at = text.find(one.from);
    // If the saved game no longer contained this text, nothing would be replaced and the case
    // would test nothing.
    ASSERT_NE(at, text.npos) << one.from;
    engine::WriteWholeFile(folder.path / one.file,
                           text.replace(at, std::string_view(one.from).size(), one.to));
    app::Game game({.assets = "assets", .data = folder.path, .scene = "ClassicSplash"});
    game.Start();
    const auto& player = game.services.Get<game::PersistenceProgressService>().Player();
    // The money must be the same in each case, as none of the wrong values concerns it. 5374 is
    // also what the first row of `Players` expects.
    EXPECT_EQ(player.Progress.Money, 5374) << one.to;
    // This also holds for the case that empties a `Bought` list in the file. More than three are
    // fine.
    EXPECT_GE(player.Cloth.Bought.size(), 3u) << one.to;
    EXPECT_EQ(game.services.Get<classic::PlayerStats>().RegularCurrency(), 16790) << one.to;
    // The last case stores -1, which must not reach the game as a progress.
    EXPECT_GE(game.services.Get<classic::CyberManager>().Progress(), 0);
  }
}

/// A player may go back to an older version and later return to the new one. Until then, the old
/// version must keep what it does not know.
TEST_F(OldPlayer, keeps_values_that_only_a_newer_version_knows) {
  // Inserts `more` right before the first place where `before` stands, so the new field comes
  // ahead of a known one and needs a comma at its end. A failed ASSERT leaves only this lambda,
  // not the whole test.
  const auto put = [&](const char* file, const char* before, const char* more) {
    std::string text = engine::ReadWholeFile(folder.path / file).value();
    const size_t at = text.find(before);
    ASSERT_NE(at, text.npos) << before;
    engine::WriteWholeFile(folder.path / file, text.insert(at, more));
  };
  put("settings.store", R"(\"Money\":)", R"(\"Pearls\":7,)");
  // An upgrade that this version does not know.
  put("settings.store", R"(\"Upgrades\":)", R"(\"Horn\":3,)");
  // The number differs from the 7 above, so that the two `Pearls` can't be taken for each other.
  put("PlayerStatsData_.json", R"("GoldCurrency":)", R"("Pearls":8,)");
  {
    app::Game game({.assets = "assets", .data = folder.path, .scene = "ClassicSplash"});
    // Changes a value, so that the classic game has a reason to write its stats again.
    game.services.Get<classic::PlayerStats>().AddCurrency(1, classic::Currency::Regular);
  }
  {
    app::Game game({.assets = "assets", .data = folder.path});
    game.Start();
    // The player's data must be written anew as well, because an untouched file would keep the
    // unknown fields without any help from the game.
    game.services.Get<game::PersistenceProgressService>().Player().Progress.AddMoney(1);
    game.services.Get<game::ISaveLoadService>().SaveProgress();
  }
  const auto has = [&](const char* file, const char* text) {
    return engine::ReadWholeFile(folder.path / file).value().find(text) != std::string::npos;
  };
  // 5374 + 1 shows that the file was really written again. Only then do the next checks tell
  // something about the unknown fields.
  EXPECT_TRUE(has("settings.store", R"(\"Money\":5375)"));
  EXPECT_TRUE(has("settings.store", R"(\"Pearls\":7)"));
  EXPECT_TRUE(has("settings.store", R"(\"Horn\":3)"));
  EXPECT_TRUE(has("PlayerStatsData_.json", R"("Pearls":8)"));
}

TEST_F(OldPlayer, has_the_same_settings_in_both_games) {
  // Each call runs a game of its own and closes it at the end. The next game can know a setting
  // only from the files in the folder, not from memory.
  const auto switches = [&](const char* scene, auto use) {
    app::Game game({.assets = "assets", .data = folder.path, .scene = scene});
    game.Start();
    use(game.services.Get<game::SettingsService>());
  };
  // The three calls pass the settings to and fro: the classic game turns off the volume, the other
  // game sees this and turns off the vibration, and the classic game finds both off.
  switches("ClassicSplash", [](game::SettingsService& settings) {
    EXPECT_TRUE(settings.IsVolume());
    settings.TurnOffVolume();
  });
  switches("", [](game::SettingsService& settings) {
    EXPECT_FALSE(settings.IsVolume());
    settings.TurnOffVibration();
  });
  switches("ClassicSplash", [](game::SettingsService& settings) {
    EXPECT_FALSE(settings.IsVolume());
    EXPECT_FALSE(settings.IsVibration());
  });
  app::Game game({.assets = "assets", .data = folder.path});
  // Saving settings from both games must leave the progress in the same folder unchanged.
  EXPECT_EQ(game.services.Get<game::ISaveLoadService>().LoadProgress()->Progress.Money, 5374);
}

TEST_F(OldPlayer, is_warned_if_the_game_is_open_twice) {
  // Lets one frame pass after the start before it looks at the strip of the notice.
  const auto isTold = [](app::Game& game) {
    game.Start();
    game.world.Frame(false);
    return game.world.Find<game::SaveNotice>()->strip->IsActive();
  };
  // `first` has to stay open until the end of the test, because the warning depends on two games
  // using the folder at the same time. It is asked before `second` exists, so it must show no
  // warning.
  app::Game first({.assets = "assets", .data = folder.path});
  EXPECT_FALSE(isTold(first));
  app::Game second({.assets = "assets", .data = folder.path});
  EXPECT_TRUE(isTold(second));
}

}  // namespace
