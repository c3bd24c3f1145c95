// Tests the shipped game from its first line to the moment when it asks for a level.
#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>
#include <fstream>
#include <nlohmann/json.hpp>

#include "app/game.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "data/firebase_parameters.h"
#include "data/static_data.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/content/json.h"
#include "engine/log.h"
#include "save/i_save_load_service.h"
#include "save/new_player.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "save/progress_cleaner.h"
#include "save/save_load_service.h"
#include "support/folder.h"

namespace game {
namespace {

// Shared by the replacement states and the tests. It is set to "nothing" before the game starts,
// so a run that enters neither state can't pass with the text of an earlier run.
std::string wanted;  // the level that the game wanted to start, as text

// Takes the place of a state that would load a level, and only notes the number. The trial ride
// test registers it for LoadDrag too, so there the words "tap tutorial" say nothing about the kind
// of level.
struct FirstLevel : IPayloadedState<int> {
  void Enter(int level) override { wanted = fmt::format("tap tutorial {}", level); }
};
struct Lobby : IPayloadedState<int> {
  void Enter(int level) override { wanted = fmt::format("lobby of {}", level); }
};

// One run of the game, from its construction to its tenth frame. The log is declared before the
// game, so it is built first and destroyed last, and it can catch messages from the whole life of
// the game. A test that needs a second run on the same folder should let the first one go out of
// scope.
struct Start {
  engine::log::Capture log;
  app::Game game;

  explicit Start(const std::filesystem::path& data, std::optional<int> level = {})
      : game({.assets = "assets", .data = data, .level = level}) {
    wanted = "nothing";
    // The lobby appears from this level on, whatever the shipped balance says.
    constexpr int FirstLobby = 3;
    // This and the substitutions below must come before game.Start(), which chooses the state.
    // With the limit at 3, a new player at level 0 gets the tutorial and a player at level 7 gets
    // the lobby.
    game.services.Get<StaticDataService>().Tables().balance->Gameplay.FirstGarageAppearance =
        FirstLobby;
    auto& states = game.services.Get<GameStateFactory>();
    states.Substitute<GameStates::LoadTapTutorial, FirstLevel>();
    states.Substitute<GameStates::LoadGarage, Lobby>();
    game.Start();
    // Work that is spread over the first frames counts as part of the start, so ten of them pass
    // before a test looks at the result.
    for (int i = 0; i < 10; ++i) game.world.Frame();
  }
  // Returns the live record, not a copy: a test that changes it changes what the next Save()
  // stores.
  PlayerData& Player() { return game.services.Get<PersistenceProgressService>().Player(); }
  void Save() { game.services.Get<ISaveLoadService>().SaveProgress(); }
  // Reads the settings of the running game, which can be ahead of the disk. The full disk test
  // relies on this difference; to check the disk, open a new SettingsStore or Start.
  std::string SavedText() { return game.settings.GetText(SaveLoadService::ProgressKey); }
};

// Each test gets a folder of its own. Several Start objects on that folder, one after the other,
// act like successive launches by the same player.
struct Startup : testing::Test {
  test::Folder folder;

  /// Creates a saved game with money, three bikes and some won levels. Returns it as text.
  std::string PlayAWhile() {
    // Removes the progress of an earlier call. Without this, a test that calls the method in a
    // loop would add three more bikes to the ones already saved.
    Put("");
    Start start(folder.path);
    auto& player = start.Player();
    player.Progress.Money = 1234;
    player.Progress.Level = 7;
    // A new player already owns one bike, so the save ends up with four, in this order: the first
    // bike, Cafe, Choper and SportMoto. Tests rely on the positions, for example bikes[2] for
    // Choper.
    for (const auto type : {MotoTypeId::Cafe, MotoTypeId::Choper, MotoTypeId::SportMoto})
      player.Moto.Bought.push_back({.TypeId = type, .Upgrades = {.Speed = 2}});
    player.Moto.Selected = MotoTypeId::Choper;
    player.Profile.Name = "Mika";
    start.Save();
    return start.SavedText();
  }
  // Uses a settings store of its own, which is closed on return. Call it while no game is running
  // on the folder, so that the next Start reads this text.
  void Put(const std::string& save) {
    engine::SettingsStore settings(folder.path);
    settings.SetText(SaveLoadService::ProgressKey, save);
  }
};

TEST_F(Startup, a_first_start_creates_a_player_but_saves_nothing_yet) {
  Start start(folder.path);
  EXPECT_EQ(start.log.Errors(), "");
  EXPECT_EQ(wanted, "tap tutorial 0");
  // The new player exists only in memory until something calls SaveProgress().
  EXPECT_EQ(start.SavedText(), "");
  const auto& player = start.Player();
  EXPECT_EQ(player.Moto.Selected, MotoTypeId::Cross);
  EXPECT_EQ(player.Cloth.Bought,
            (std::vector{ClothTypeID::SpeedTopRedJacket, ClothTypeID::SpeedLegsRedJeans,
                         ClothTypeID::SpeedBootsBlackLong}));
  EXPECT_EQ(player.Progress.Skill.Value, 0.8f);
  EXPECT_EQ(player.Mission.Slots, (std::vector{1, 2, 3, 4, 5}));
  EXPECT_EQ(player.Loading.Version, app::Game::Version);
}

TEST_F(Startup, the_players_flag_matches_the_region_of_the_system) {
  app::Game game({.data = folder.path});
  const auto& newPlayer = game.services.Get<NewPlayer>();
  for (const auto& [culture, country] : {std::pair{"pl-PL", Country::Poland},
                                         {"en-GB", Country::UnitedKingdom},
                                         {"sv-SE", NoCountry},  // the game has no flag for Sweden
                                         {"en", NoCountry}}) {
    // The culture is replaced after the game was built, and the same NewPlayer must give a new
    // answer each time. The flag follows the region behind the hyphen: "pl-PL" gives Poland, while
    // "en" has no region and gives NoCountry.
    game.services.Get<engine::DeviceFacts>().culture = culture;
    EXPECT_EQ(newPlayer.Home(), country) << culture;
  }
}

TEST_F(Startup, a_second_start_opens_the_lobby_with_all_progress) {
  const std::string save = PlayAWhile();
  Start start(folder.path);
  EXPECT_EQ(start.log.Errors(), "");
  EXPECT_EQ(wanted, "lobby of 7");
  // A reference into the live player. The time played grows while the game runs, so it is the one
  // value that may differ from the save: the test checks that it grew, puts the old value back and
  // then compares the whole record as text.
  auto& played = start.Player().Statistic.TotalTimePlayed;
  const double before = engine::FromJson<PlayerData>(save, "save").Statistic.TotalTimePlayed;
  EXPECT_GT(played, before);
  played = before;
  EXPECT_EQ(engine::ToJson(start.Player()), save);
}

TEST_F(Startup, a_requested_level_leaves_the_save_alone) {
  const std::string saved = PlayAWhile();
  // Level 0 is requested although the player has reached level 7. The request decides which state
  // is entered but must not touch the stored level.
  Start start(folder.path, 0);
  EXPECT_EQ(wanted, "tap tutorial 0");
  EXPECT_EQ(start.Player().Progress.Level, 7);
  EXPECT_EQ(start.SavedText(), saved);
}

TEST_F(Startup, an_update_clears_downloads_and_replaces_the_bikes_of_old_saves) {
  struct Case {
    const char* version;
    bool isMigrated;
  };
  // Of these versions only "1.0.21" leads to a migration. "1.0.22" is already too new, and texts
  // that are not plain version numbers, such as "1.0.21 new" or an empty one, leave the bikes
  // alone.
  for (const Case& c : {Case{"1.0.21", true},
                        {"1.0.22", false},
                        {"2.0.0", false},
                        {"new", false},
                        {"1.0.21 new", false},
                        {"", false}}) {
    auto save = nlohmann::ordered_json::parse(PlayAWhile());
    // Replaces the whole record, so "coast" is the only download it lists. The list must be empty
    // after the start in each case, migrated or not.
    save["Loading"] = {{"Version", c.version}, {"LoadedKeys", {"coast"}}};
    save["Progress"]["Money"] = 3;
    Put(save.dump());
    Start start(folder.path);
    const auto& player = start.Player();
    EXPECT_EQ(player.Loading.Version, app::Game::Version);
    EXPECT_TRUE(player.Loading.LoadedKeys.empty());
    EXPECT_EQ(player.Progress.Level, 7);
    std::vector<MotoTypeId> bikes;
    for (const auto& bike : player.Moto.Bought) bikes.push_back(bike.TypeId);
    // The save held the first bike, Cafe, Choper and SportMoto. After the migration the last three
    // are gone and three tuned bikes stand in the list, and money has gone from 3 to 40. In the
    // other cases bikes and money stay as they were.
    if (c.isMigrated) {
      EXPECT_EQ(bikes, (std::vector{MotoTypeId::Cross, MotoTypeId::CrossTuning4,
                                    MotoTypeId::CafeTuning4, MotoTypeId::SportMotoTuning5}))
          << c.version;
      EXPECT_EQ(player.Moto.Selected, MotoTypeId::Cross);
      EXPECT_EQ(player.Cloth.Bought.front(), ClothTypeID::SpeedBootsBlackLong);
      EXPECT_EQ(player.Progress.ClubPoints, 10);
      EXPECT_EQ(player.Progress.Money, 40) << "the first step";
    } else {
      EXPECT_EQ(bikes[2], MotoTypeId::Choper) << c.version;
      EXPECT_EQ(player.Progress.Money, 3);
    }
  }
}

TEST_F(Startup, a_player_who_paid_more_for_a_bike_than_it_costs_now_gets_a_refund_once) {
  auto save = nlohmann::ordered_json::parse(PlayAWhile());
  save["Loading"]["Version"] = "1.10.0";
  save["Progress"]["Money"] = 3;
  save["Moto"]["Bought"].push_back({{"TypeId", static_cast<int>(MotoTypeId::SiFiMoto)}});
  Put(save.dump());
  for (const char* start : {"first", "second"}) {
    Start game(folder.path);
    const auto& data = game.game.services.Get<StaticDataService>();
    // The price comes from the shipped data, so the test survives a new balance. With a price of
    // 4000, the player would have 3 + 5500 - 4000 = 1503 after both starts.
    const int price = data.ForCar(MotoTypeId::SiFiMoto).Prices.at(0).Amount;
    EXPECT_EQ(game.Player().Progress.Money, 3 + 5500 - price) << start;
    // The second round must begin with the refund already saved. If it read the first save again,
    // it would reach the same sum and prove nothing about a second payment.
    game.Save();
  }
}

TEST_F(Startup, a_damaged_save_keeps_all_that_can_still_be_read) {
  const std::string save = PlayAWhile();
  // Replaces the first match only. If the text is not found, replace() throws std::out_of_range,
  // so a renamed field fails the test instead of leaving the save undamaged.
  const auto spoilt = [&](const char* from, const char* to) {
    std::string text = save;
    return text.replace(text.find(from), std::string_view(from).size(), to);
  };
  const std::string saves[] = {
      save.substr(0, save.find("\"RaceAmount\"")),  // cut off in the middle
      spoilt("\"Prestige\":0", "\"Prestige\":[]"),  // a list instead of a number
      spoilt("\"TypeId\":29", "\"TypeId\":{}"),     // a record instead of a number
  };
  for (const std::string& text : saves) {
    Put(text);
    // Takes away the former settings, from which the game could otherwise restore an intact save.
    // Here it has to rescue what the damaged text itself still holds.
    std::filesystem::remove(folder.path / "settings.store.former");
    Start start(folder.path);
    EXPECT_NE(start.log.Errors().find("The saved progress is damaged"), std::string::npos);
    EXPECT_EQ(wanted, "lobby of 7");
    const auto& player = start.Player();
    EXPECT_EQ(player.Progress.Money, 1234);
    EXPECT_EQ(player.Moto.Selected, MotoTypeId::Choper);
    EXPECT_EQ(player.Moto.Bought.back().Upgrades.Speed, 2);
    EXPECT_EQ(player.Profile.Name, "Mika");
    EXPECT_EQ(player.Cloth.Bought.size(), 3u);
    // Writes repaired progress over the damaged text. The copy under DamagedKey must survive this,
    // and the later rounds must not replace it: it equals saves[0] in all three rounds.
    start.Save();
    EXPECT_EQ(start.game.settings.GetText(SaveLoadService::DamagedKey), saves[0])
        << "the first damaged save is still kept";
  }
  // Opened after the last game has closed. The third damaged text has a numbered key of its own,
  // beside the first one.
  engine::SettingsStore settings(folder.path);
  EXPECT_EQ(settings.GetText("PlayerProgress damaged 3"), saves[2]);
}

TEST_F(Startup, unreadable_progress_falls_back_to_the_save_before) {
  auto save = nlohmann::ordered_json::parse(PlayAWhile());
  save["Progress"] = 5;
  // Builds valid JSON with a huge number of empty bikes and no "Progress". The loop stops at most
  // two characters past LongestJson - 1000, so the text stays below the limit even with its
  // closing brackets.
  std::string manyBikes = R"({"Moto":{"Bought":[{})";
  while (manyBikes.size() < engine::LongestJson - 1000) manyBikes += ",{}";
  for (const std::string& text : {manyBikes + "]}}", save.dump()}) {
    Put(text);
    // Each round saves and starts again, because the recovered progress must also survive being
    // written back. Unlike the test above, this one keeps the former settings, where the good save
    // is found.
    for (int i = 0; i < 3; ++i) {
      Start start(folder.path);
      EXPECT_EQ(start.Player().Progress.Money, 1234);
      EXPECT_EQ(start.Player().Progress.Level, 7);
      start.Save();
    }
  }
}

TEST_F(Startup, an_unreadable_save_starts_a_new_player) {
  // Covers an empty and a blank text, valid JSON without usable content, bytes that are not text,
  // a wrong type and a cut-off record. No round calls Save(), so no good save is left for the next
  // one to fall back on.
  for (const char* text :
       {"", " ", "{}", "[]", "null", "\xff\xfe\x01", "{\"Moto\":5}", "{\"Moto\""}) {
    Put(text);
    Start start(folder.path);
    EXPECT_EQ(wanted, "tap tutorial 0") << text;
    EXPECT_EQ(start.Player().Moto.Bought.size(), 1u) << text;
    EXPECT_EQ(start.Player().Cloth.Bought.size(), 3u) << text;
  }
}

TEST_F(Startup, a_save_from_a_newer_version_keeps_all_that_this_version_knows) {
  auto save = nlohmann::ordered_json::parse(PlayAWhile());
  save["Loading"]["Version"] = "2.10.0";
  save["Garden"] = {{"Trees", 3}};
  save["Progress"]["Medals"] = {1, 2};
  // This bike, this helmet and these clothes only exist in the newer version.
  save["Moto"]["Bought"].push_back({{"TypeId", 4711}});
  save["Moto"]["Selected"] = 4711;
  save["Moto"]["Rivals"] = {4711, 29};
  save["Helmets"] = {{"Selected", 99}, {"Bought", {99}}};
  save["Cloth"]["SelectedClotheSet"]["Legs"] = 500;
  save["ItemProgress"]["NewHelmetsTypeIds"] = {99};
  save["ItemProgress"]["NewClothTypeIds"] = {500};
  Put(save.dump());
  Start start(folder.path);
  // Unknown fields and ids do not count as damage, so nothing may be logged as an error.
  EXPECT_EQ(start.log.Errors(), "");
  EXPECT_EQ(wanted, "lobby of 7");
  const auto& player = start.Player();
  EXPECT_EQ(player.Progress.Money, 1234);
  EXPECT_EQ(player.Moto.Bought.size(), 5u);
  EXPECT_EQ(player.Moto.Selected, MotoTypeId::SportMoto)
      << "the last known bike replaces an unknown one";
  EXPECT_EQ(player.Moto.Rivals, std::vector{MotoTypeId::Cafe});
  EXPECT_EQ(player.Helmets.Selected, HelmetTypeId::Nothing);
  EXPECT_EQ(player.Helmets.Bought.size(), 1u) << "the unknown helmet is kept for the next update";
  EXPECT_EQ(player.Cloth.SelectedClotheSet.Legs, ClothTypeID::SpeedLegsRedJeans);
  EXPECT_TRUE(player.ItemProgress.NewHelmetsTypeIds.empty());
  EXPECT_TRUE(player.ItemProgress.NewClothTypeIds.empty());
}

TEST_F(Startup, a_full_disk_does_not_stop_the_game) {
  PlayAWhile();
  rlimit old{};
  getrlimit(RLIMIT_FSIZE, &old);
  // A write beyond the size limit raises SIGXFSZ, which ends the process by default. While it is
  // ignored, the write fails with an error instead, much as on a full disk.
  const auto handler = std::signal(SIGXFSZ, SIG_IGN);
  // Only the soft limit drops to 0. The hard limit stays, because a process without privileges
  // could not raise it again afterwards.
  const rlimit full{.rlim_cur = 0, .rlim_max = old.rlim_max};
  setrlimit(RLIMIT_FSIZE, &full);
  {
    // The run ends inside this block, while the limit still holds, so a write during its shutdown
    // can't succeed either.
    Start start(folder.path);
    EXPECT_EQ(wanted, "lobby of 7");
    start.Player().Progress.Money = 99;
    start.Save();
    start.game.world.Frame();
    EXPECT_NE(start.SavedText().find("\"Money\":99"), std::string::npos) << "the run goes on";
  }
  setrlimit(RLIMIT_FSIZE, &old);
  std::signal(SIGXFSZ, handler);
  Start start(folder.path);
  EXPECT_EQ(start.Player().Progress.Money, 1234) << "the last save that had room";
}

TEST_F(Startup, a_wiped_player_starts_anew) {
  PlayAWhile();
  {
    Start start(folder.path);
    start.game.services.Get<ProgressCleaner>().Clean();
    // A save after the wipe must not bring the old player back.
    start.Save();
  }
  Start start(folder.path);
  EXPECT_EQ(wanted, "tap tutorial 0");
}

TEST_F(Startup, the_start_waits_for_remote_values_if_the_options_want_them) {
  const auto file = folder.path / "remote.json";
  // The value of "level_orders" is itself JSON stored as text, hence the escaped quotes. A first
  // garage appearance of 0 opens the lobby even for a new player at level 0.
  std::ofstream(file) << R"({"gameplay_first_garage_appearance": 0, "defaults_startup_money": 77,
    "level_orders": "{\"_levelOrderPairs\": [{\"RawIndex\": 0, \"Order\": 6}]}"})";
  engine::log::Capture log;
  // The file can be named in two ways: the first round passes it as an option, the second writes
  // its path into the settings and sets the remote config to BuildOnly.
  for (const bool isOption : {true, false}) {
    app::Game game({.assets = "assets",
                    .data = folder.path,
                    .remoteValues = isOption ? file : std::filesystem::path()});
    if (!isOption) game.settings.SetText(engine::RemoteValuesSetting, file.string());
    auto& options = *game.services.Get<StaticDataService>().Tables().gameConfig;
    if (!isOption) options.RemoteConifig = RemoteConfigActivityStatus::BuildOnly;
    options.NeedOverrideLanguage = true;
    options.EditorLanguage = PlombexLanguage::Bulgarian;
    game.services.Get<GameStateFactory>().Substitute<GameStates::LoadGarage, Lobby>();
    wanted = "nothing";
    // No frame follows, unlike in Start: the remote values must be in use by the time Start()
    // returns.
    game.Start();
    EXPECT_EQ(wanted, "lobby of 0");
    EXPECT_EQ(game.services.Get<PersistenceProgressService>().Player().Progress.Money, 77);
    EXPECT_EQ(game.services.Get<legacy::FirebaseParameters>().LevelOrder.ForIndex(0), 6);
    EXPECT_EQ(game.texts.Language(), "Bulgarian");
  }
  EXPECT_EQ(engine::NameOf(PlombexLanguage::Hungarian), "Hungarian") << "the name of its file";
}

TEST_F(Startup, a_misspelt_scene_is_refused) {
  // The constructor itself throws, so the mistake shows before Start() is called.
  EXPECT_THROW(app::Game({.assets = "assets", .scene = "ClassicSplsh"}), engine::ContentError);
}

/// A trial ride uses the player's bikes but changes nothing in the save.
TEST_F(Startup, a_trial_ride_leaves_the_save_alone) {
  const std::string saved = PlayAWhile();
  {
    app::Game game({.assets = "assets", .data = folder.path, .trial = "haul"});
    game.services.Get<GameStateFactory>().Substitute<GameStates::LoadDrag, FirstLevel>();
    game.Start();
    auto& player = game.services.Get<PersistenceProgressService>().Player();
    EXPECT_EQ(player.Progress.Money, 1234);
    // Gives the save below something to write, so that an unchanged file proves that the trial did
    // not store it.
    player.Progress.Money = 5;
    game.services.Get<ISaveLoadService>().SaveProgress();
    EXPECT_EQ(game.saves.GetState(), engine::SaveFolder::State::Keeps)
        << "no warning on the screen";
  }
  // Read after the trial game is gone, so anything written while it closes would be noticed too.
  EXPECT_EQ(engine::SettingsStore(folder.path).GetText(SaveLoadService::ProgressKey), saved);
}

}  // namespace
}  // namespace game
