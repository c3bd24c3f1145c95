/*
 * Checks the assets that come with the game, and checks that the checks themselves find mistakes.
 * Some tests load the real folder and compare bikes, levels, texts and icons with rules of the
 * game's design. Others spoil something on purpose, either in tables already loaded or in files of
 * a temporary copy, and look for the message that has to result. FindProblems judges loaded
 * tables, while app::FindAssetProblems takes a whole folder. Tests that work on a copy name the
 * shipped folder again at their end.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include <cstring>

#include <nlohmann/json.hpp>

#include "app/asset_check.h"
#include "app/game.h"
#include "data/static_data_check.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/device/files.h"
#include "engine/sdk/texts.h"
#include "engine/ui/sprite.h"
#include "garage/club_service.h"
#include "garage/garage_service.h"
#include "garage/upgrade_service.h"
#include "road/level_check.h"
#include "support/folder.h"

namespace game {
namespace {

TEST(ShippedData, keep_all_rules_and_name_only_existing_content) {
  // Each problem becomes a failure of its own, so one run lists everything that is wrong and does
  // not stop at the first.
  for (const auto& problem : app::FindAssetProblems("assets")) ADD_FAILURE() << problem;
  engine::Resources resources("assets");
  StaticDataService data(resources);
  for (const auto& name : FindGarmentsNobodyGets(data.Tables()))
    ADD_FAILURE() << name << ": no level gives it; build/tool_packs makes what it lacks";
  for (const auto* level : data.Tables().levels.All())
    for (const auto& lure : FindLures(*level, resources))
      ADD_FAILURE() << "Levels: level " << level->ID << ": " << lure;
  const engine::SpriteAtlas icons(resources.Folder() / "interface");
  const engine::Texts texts(resources.Folder() / "texts", "English");
  // Only the English texts are looked at here. A club whose NameKey is not among them fails the
  // test.
  for (const auto& club : data.AllClubs()) EXPECT_TRUE(texts.Has(club.NameKey)) << club.NameKey;
  for (const auto* icon : data.Tables().currencySprites.All())
    EXPECT_TRUE(icons.Find(engine::Sprite::Named(icon->Sprite))) << icon->Sprite;
}

/// The first three levels are lessons, so they must stay at their places. Later levels can be
/// moved.
TEST(ShippedData, the_first_three_levels_teach_riding_the_duel_and_nitro) {
  engine::Resources resources("assets");
  const StaticDataService data(resources);
  using enum LevelTypeId;
  // Counts up inside the loop, so the three lessons are expected at levels 0, 1 and 2 in just this
  // order.
  int level = 0;
  for (const LevelTypeId lesson : {TapTutorial, DragTutorial, NitroTutorial})
    EXPECT_EQ(data.ForLevel(level++).LevelTypeId, lesson);
}

TEST(ShippedData, each_bike_has_an_upgrade_left_to_buy) {
  // Starts a whole game, because the number of upgrades comes from ClubService and not from the
  // data files alone.
  app::Game game({.assets = "assets"});
  const auto& clubs = game.services.Get<ClubService>();
  for (const auto* moto : game.services.Get<StaticDataService>().AllMotoStaticData()) {
    if (moto->MotoTypeId == MotoTypeId::Dummy || !moto->IsVisibleInGarage) continue;
    const auto& shown = moto->FakeValuesBase;
    // Less than, not equal: if a bike started with as many bars as it has upgrades, nothing would
    // be left to buy. This is asked of Speed, Power and Nitro separately.
    EXPECT_LT(shown.Speed, clubs.GetSpeedUpgradeCount(moto->MotoTypeId)) << moto->MotoName;
    EXPECT_LT(shown.Power, clubs.GetPowerUpgradeCount(moto->MotoTypeId)) << moto->MotoName;
    EXPECT_LT(shown.Nitro, clubs.GetNitroUpgradeCount(moto->MotoTypeId)) << moto->MotoName;
    const auto& most = moto->FakeValuesUpgradeLimit;
    // The highest of the three limits decides, since each bar has room for DashesOfBar dashes.
    EXPECT_LE(std::max({most.Speed, most.Power, most.Nitro}), DashesOfBar)
        << moto->MotoName << " has more bars than the garage can show";
  }
}

/// The upgrade limit is higher for bikes of later clubs, and for bikes that later levels give.
TEST(ShippedData, the_upgrade_limit_of_a_bike_follows_its_place) {
  engine::Resources resources("assets");
  const StaticDataService data(resources);
  // The three wanted numbers are the limits for Speed, Power and Nitro, in this order.
  const auto check = [&](MotoTypeId moto, std::array<int, 3> wanted) {
    const MotoFakeValues& most = data.ForCar(moto).FakeValuesUpgradeLimit;
    EXPECT_EQ((std::array{most.Speed, most.Power, most.Nitro}), wanted)
        << engine::NameOf(moto) << ".FakeValuesUpgradeLimit";
  };
  // The limits grow by 1 with each club. The first club has 3, 3, 3 for its first bike and 4, 3, 3
  // for the other two; the second club has 4, 4, 4 and then 5, 4, 4.
  int first = 3;
  for (const ClubConfig& club : data.AllClubs()) {
    check(club.Motos[0], {first, first, first});
    check(club.Motos[1], {first + 1, first, first});
    check(club.Motos[2], {first + 1, first, first});
    ++first;
  }
  // Checks the bikes that levels give. The first has the same limits as club 1, the second as club
  // 2, the next two as club 3, the next two as club 4, and so on. The limit for Power is 1 higher
  // for every second bike.
  const auto& given = data.GetMotoProgressStaticData().MotoProgressPresets;
  for (size_t i = 0; i < given.size(); ++i) {
    // The whole-number division puts two bikes on each step after the first two bikes. For i = 0,
    // 1, 2, 3, 4 the result is 3, 4, 5, 5, 6. The bike at i = 3 therefore needs 6 for Speed, 5 + 1
    // = 6 for Power and 5 for Nitro.
    const int least = 3 + (i == 0 ? 0 : static_cast<int>(i) / 2 + 1);
    check(given[i].MotoTypeId, {least + 1, least + static_cast<int>(i % 2), least});
  }
}

/// If a value were missing in the file, the game would silently use a different default from the
/// code.
TEST(ShippedData, the_balance_file_names_every_value) {
  using Json = nlohmann::ordered_json;
  const Json file = Json::parse(*engine::ReadWholeFile("assets/StaticData/Balance/Balance.json"));
  // This object is never filled from the file. It only supplies the paths of the fields, so a
  // field added to the code is asked for here without a change to the test.
  BalanceStaticData balance;
  engine::ForEachField(balance, [&](const std::string& path, engine::FieldRef) {
    // Makes a JSON pointer from the path: Gameplay.Skill.Range becomes /Gameplay/Skill/Range,
    // which looks the value up level by level.
    std::string place = "/" + path;
    std::ranges::replace(place, '.', '/');
    EXPECT_TRUE(file.contains(Json::json_pointer(place))) << path << " is missing";
  });
}

/// The bars in the garage tell players how strong a bike is, so they must match its engine.
TEST(ShippedData, a_bike_with_more_bars_has_no_weaker_engine) {
  engine::Resources resources("assets");
  StaticDataService data(resources);
  // Adds up the three bars of a bike. A promo bike gets PointsOfPromoMoto on top for each bar,
  // hence the factor 3; without it such a bike would be compared with weaker ones than it should.
  const auto bars = [&](const MotoStaticData& moto) {
    const MotoFakeValues& own = moto.FakeValuesBase;
    const bool isPromo = std::ranges::count(data.GetMotoProgressStaticData().PromoMotos,
                                            moto.MotoTypeId, &MotoProgressPromoPreset::MotoTypeId);
    return own.Speed + own.Power + own.Nitro + (isPromo ? 3 * GarageService::PointsOfPromoMoto : 0);
  };
  for (const auto* more : data.Tables().motos.All())
    for (const auto* less : data.Tables().motos.All()) {
      // Both loops run over all bikes, so each pair comes up in both orders and one of them is
      // skipped here. Bikes with equally many bars are not compared, and neither is a bike with
      // itself.
      if (bars(*more) <= bars(*less)) continue;
      const auto pair = fmt::format("{} and {}", engine::NameOf(more->MotoTypeId),
                                    engine::NameOf(less->MotoTypeId));
      // Equal values are allowed. More bars only promise that none of the three engine values is
      // lower.
      EXPECT_GE(more->MaxSpeed, less->MaxSpeed) << pair;
      EXPECT_GE(more->BaseCharacteristics.Speed, less->BaseCharacteristics.Speed) << pair;
      EXPECT_GE(more->BaseCharacteristics.Nitro, less->BaseCharacteristics.Nitro) << pair;
    }
}

TEST(ShippedData, a_broken_rule_is_reported_by_file_and_field) {
  // Plain function pointers are enough because the lambdas capture nothing. Each one spoils the
  // tables in one place, and the text beside it is the complete message that has to follow.
  const std::pair<void (*)(StaticDataTables&), const char*> cases[] = {
      {[](auto& data) { data.clubs->Configs[1].Motos.pop_back(); },
       "ClubsStaticData: Amateur has 2 bikes, not 3"},
      {[](auto& data) { data.levels.Find(7)->OpponentCount = 4; },
       "Levels/Level07.OpponentCount should be between 0 and 3 but is 4"},
      {[](auto& data) { data.motos.Find(MotoTypeId::Cafe)->Prices[0].Amount = 0; },
       "Items/Car/Cafe.Prices: 0 is no price"},
      {[](auto& data) { data.balance->Defaults.StartupTop = ClothTypeID::SpeedLegsRedJeans; },
       "Balance: Defaults.StartupTop: SpeedLegsRedJeans is worn as Legs, not as Top"},
      {[](auto& data) { data.balance->Gameplay.Fighting.SideKick.Reactions.Vle.pop_back(); },
       "Balance: Gameplay.Fighting.SideKick.Reactions: WeaponFar is missing"},
      {[](auto& data) { data.levels.Find(3)->SpecialTraffic = "heavy"; },
       "Levels/Level03.SpecialTraffic: there is no file TrafficAssets/heavy"},
      {[](auto& data) {
         // The traffic is set to TwoSide here too, so the case does not depend on what the file of
         // level 10 says about it.
         data.levels.Find(10)->TrafficType = TrafficType::TwoSide;
         data.levels.Find(10)->LevelActivities = {
             {.Type = LevelActivityTypeId::Train, .Position = {0, 0, 900}}};
       },
       "Levels/Level10.LevelActivities: a Train wants a road on which all cars drive one way"},
      {[](auto& data) {
         // The Start of 700 returns in the message, which lets a designer find the road works that
         // are meant.
         data.levels.Find(10)->TrafficType = TrafficType::TwoSide;
         data.levels.Find(10)->TrafficSettings = {{.IsObstacle = true, .Start = 700}};
       },
       "Levels/Level10.TrafficSettings: the works at 700 m want a road on which all cars drive one "
       "way"},
      {[](auto& data) {
         // Type is not given, so the activity keeps its default, which the message calls Unknown =
         // 0.
         data.levels.Find(10)->LevelActivities = {{.Position = {0, 0, 900}}};
       },
       "Levels/Level10.LevelActivities: LevelActivity.json has no row for Unknown = 0"},
      {[](auto& data) {
         auto& given = data.motoProgress->MotoProgressPresets;
         // Fills the list up to 15 by repeating the last bike, which is one more than the 14 that
         // the clubs have room for.
         given.resize(15, given.back());
       },
       "MotoProgressStaticData: levels give 15 bikes, and the clubs have room for 14"},
      {[](auto& data) { data.motoProgress->MotoProgressPresets.clear(); },
       "MotoProgressStaticData: no level gives a bike; prices are counted by them"},
  };
  for (const auto& [spoil, problem] : cases) {
    // Loads the tables anew for each case. Otherwise the damage of one case would still be there
    // in the next.
    engine::Resources resources("assets");
    StaticDataService data(resources);
    spoil(data.Tables());
    const auto problems = FindProblems(data.Tables());
    // The message has to match a whole entry of the list. Other entries are allowed, because one
    // spoiled value can break several rules.
    EXPECT_NE(std::ranges::find(problems, problem), problems.end()) << problem;
  }
}

/// Copies the assets that the tests below change, and adds links to all others.
void CopyAssets(const std::filesystem::path& folder) {
  namespace fs = std::filesystem;
  for (const auto& entry : fs::directory_iterator("assets")) {
    const fs::path copy = folder / entry.path().filename(), name = copy.filename();
    // What the tests edit needs a real copy, since writing through a link would change the shipped
    // file. Linking the rest saves copying large folders. The link targets are made absolute
    // because a relative one would be looked up from the temporary folder.
    if (name == "StaticData" || name == "levels" || name.extension() == ".json")
      fs::copy(entry, copy, fs::copy_options::recursive);
    else
      fs::create_symlink(fs::absolute(entry), copy);
  }
}

TEST(ShippedData, a_file_that_nothing_reads_is_reported) {
  const test::Folder folder;
  CopyAssets(folder.path);
  // Puts a level file one folder too high, where the game does not look for levels.
  std::filesystem::copy(folder.path / "StaticData/Levels/Level07.json",
                        folder.path / "StaticData/Level07.json");
  // Compares the whole list, so the copy with its links may not cause any problem besides the
  // stray file.
  EXPECT_EQ(app::FindAssetProblems(folder.path),
            std::vector<std::string>{"StaticData/Level07.json: the game reads no such file"});
  engine::Resources::FindFolder("assets");
}

TEST(ShippedData, missing_and_damaged_sounds_and_pictures_are_reported) {
  const test::Folder folder;
  CopyAssets(folder.path);
  for (const char* kind : {"sounds", "music", "pictures"}) {
    // CopyAssets made only links for these three folders. Removing one takes away the link and not
    // what it points to, and a real copy takes its place. This has to happen before the files
    // below are damaged, or the shipped ones would be hit.
    std::filesystem::remove(folder.path / kind);
    std::filesystem::copy(std::filesystem::path("assets") / kind, folder.path / kind,
                          std::filesystem::copy_options::recursive);
  }
  // Three kinds of damage: a sound that is missing, a piece of music cut to 100,000 bytes, and a
  // picture whose content is no picture.
  std::filesystem::remove(folder.path / "sounds/Click.ogg");
  std::filesystem::resize_file(folder.path / "music/Race.ogg", 100'000);
  engine::WriteWholeFile(folder.path / "pictures/loading/heist.jpg", "no picture");
  std::string all;
  for (const auto& problem : app::FindAssetProblems(folder.path)) all += problem + "\n";
  for (const char* file : {"Click.ogg", "Race.ogg", "heist.jpg"})
    EXPECT_NE(all.find(file), all.npos) << all;
  // Exactly three lines mean that each damaged file is reported once and no intact one is.
  EXPECT_EQ(std::ranges::count(all, '\n'), 3) << all;
  engine::Resources::FindFolder("assets");
}

/// With --assets, players can start the game with their own files. The game must tell them their
/// mistakes.
TEST(ShippedData, a_mistake_keeps_the_game_from_starting_and_is_reported_with_file_and_field) {
  // One edit of a file: the first place where from stands is replaced by to, and problem is a
  // piece of the message that has to follow.
  struct Mistake {
    const char *file, *from, *to, *problem;
  };
  // Each inner list is one start of the game: its edits go into the same copy, and all their
  // messages have to come from a single check. Many edits put a digit or a minus sign in front of
  // the existing number. If a level had 2 opponents, a 9 in front would make it 92, so the
  // expected text ends at "is 9" and holds whatever the shipped number is.
  const std::vector<Mistake> starts[] = {
      {{"StaticData/Levels/Level07.json", R"("OpponentCount": )", R"("OpponentCount": 9)",
        "Levels/Level07.OpponentCount should be between 0 and 3 but is 9"},
       {"StaticData/Levels/Level08.json", R"("SceneName": ")", R"("SceneName": "no_)",
        "Levels/Level08.SceneName: there is no scene no_"},
       {"StaticData/Items/Car/Cafe.json", R"("Prefab": "Moto)", R"("Prefab": "Car)",
        "Items/Car/Cafe.Prefab: there is no Car/"},
       {"StaticData/Items/Car/Choper.json", R"("IsVisibleInGarage": true)",
        R"("IsVisibleInGarage": false)",
        "Items/Car/Choper.IsVisibleInGarage should be true: ClubsStaticData has this bike"},
       {"StaticData/PickableItems.json", R"("TypeId": "Nitro",)", R"("TypeId": "Crystal1",)",
        "PickableItems.json has no row for Nitro"},
       {"levels/decor/lantern_feast.json", "Decor/lantern_post", "Decor/lantern_pots",
        "levels/decor/lantern_feast: there is no AssetReference Decor/lantern_pots"},
       {"levels/roads/city_2077.json", R"("blueChannel": [0.03, )", R"("blueChannel": [)",
        "city_2077: PostEffects.Settings[0].blueChannel has 8 values, not 9"},
       {"levels/trials/haul.json", R"("LevelLength": )", R"("LevelLength": 9)",
        "levels/trials/haul.LevelLength"},
       {"Car Storage.json", R"("carCost": )", R"("CanUp": 20, "carCost": -)",
        "Car Storage: _carProps[1].carCost should be between 0 and 10000000 but is -"},
       {"Car Storage.json", "", "",
        "Car Storage.json: CanUp of bike 1 is 20, but EngineUpgrade in "},
       {"Car Storage.json", R"("Type": "Choper")", R"("Type": "Robo")",
        "Car Storage: Type of bike 2: Items/Car has no Robo"},
       {"StaticData/Classic/Police.json", R"("PoliceChoperTuning1")", R"("Robo")",
        "Police: Bike from StartLevel 0 on: Items/Car has no Robo"},
       {"StaticData/Classic/Campaign.json", R"("Like": )", R"("Like": 9999)",
        "StaticData/Classic/Campaign.json: Levels[0].Like: there is no level 9999"},
       {"GameBoosters.json", R"("GemsCost": )", R"("GemsCost": -)",
        "GameBoosters: BoostersInfo[0].GemsCost should be between "},
       {"StaticData/Classic/DailyBonus.json", R"("Count": )", R"("Count": -)",
        "DailyBonus.json: Reset.Days[0]: -"}},
      {{"Car Storage.json", R"("Type": "Cafe")", R"("Type": "Cafe", "Upgrades": "Mine")",
        "Car Storage.json: Upgrades of bike 1: StaticData/Classic/Mine.json is missing"},
       {"GameBoosters.json",
        R"("Shield", "SpeedBoost", "Repairs", "StuddedTires", "Armored", "LastChance", )"
        R"("FastAcceleration", "DriftMaster", "RiskTaker")",
        "", "GameBoosters: SortingList is empty"},
       {"StaticData/Items/Car/Cafe.json", R"("FakeValuesBase": {"Speed": )",
        R"("FakeValuesBase": {"Speed": -)",
        "StaticData/Items/Car/Cafe: FakeValuesBase.Speed should be between 0 and 100 but is -"},
       {"StaticData/Levels/Level08.json", R"("_start": )", R"("_start": 9)",
        "Levels/Level08 on coast_sunset: there is no room for road works at 9"},
       {"levels/decor/regatta.json", "{", R"({"With": ["bay_whales"],)",
        "levels/decor/bay_whales: With adds bay_whales twice"}},
      {{"levels/roads/coast.json", R"("Sections": [)",
        R"("Sections": [{"Length": 1e9, "Theme": "promenade"},)",
        "levels/roads/coast: Sections[0].Length should be between 0 and 100000 but is 1000000000"},
       {"levels/roads/city_2077.json", R"("Sky": [)",
        R"("Sky": [{"Height": 90, "Tint": "#000000"},)",
        "levels/roads/city_2077: Air.Sky[1].Height should be at least 90 but is "}},
      {{"StaticData/Levels/Level07.json", R"("RangeElevatedSection": {"x")",
        R"("RangeElevatedSection": {"X")", "RangeElevatedSection has no 'X', only xy"}},
      {{"New Race Mode_Enemy List.json", "CrookedMoth", "GrumpyBeetle",
        "the name 'GrumpyBeetle' is there twice"},
       {"StaticData/Classic/SimulatedRiders.json", R"("GroupSize": )", R"("GroupSize": -)",
        "StaticData/Classic/SimulatedRiders: Pattern[0].GroupSize should be between "}},
      {{"LevelLengths.json", "4500, 4800, 5000, 5000, 3000, 5350, 5000, 5200, 5700, 3000, 5000,",
        "", "LevelLengths: should have 50 lengths but has 49"},
       {"StaticData/Classic/Cyber.json", R"("LevelLength": )", R"("LevelLength": 0.)",
        "Levels[0].LevelLength should be between 500 and 100000 but is 0."},
       {"StaticData/Classic/Leagues.json", R"("Gems": )", R"("Gems": -)",
        "StaticData/Classic/Leagues: Leagues[0].Rewards[0].Places[0].Gems should be between "}},
      {{"MissionSettings.json", R"("_missionSettings": [)",
        R"("_missionSettings": [{"_name": "Late", "_order": 900},)",
        "MissionSettings.json: the mission 'Late' has the _order 900"}},
      {{"StaticData/Classic/Missions.json", R"("Missions": [)",
        R"("Missions": [{"_name": "Idle"},)",
        "StaticData/Classic/Missions.json: the mission 'Idle' has no Conditions"}},
      {{"StaticData/Classic/Missions.json", R"("_name": "BurnNitro")", R"("_name": "ThreeInARow")",
        "StaticData/Classic/Missions.json: the mission 'ThreeInARow' is there twice"}},
      {{"StaticData/Levels/Level09.json", R"("LevelLength": )",
        R"("LevelLength": "long", "StartPositionX": )",
        "StaticData/Levels/Level09.json: LevelLength"}},
  };
  for (const auto& mistakes : starts) {
    // A new folder for each list, so the mistakes of one start are gone before the next.
    const test::Folder folder;
    CopyAssets(folder.path);
    for (const Mistake& one : mistakes) {
      // Reads the file anew for each edit, so a second edit of the same file builds on the first,
      // as with Car Storage.json. A file that is not there ends the test, as value() then throws.
      std::string text = engine::ReadWholeFile(folder.path / one.file).value();
      // An empty from is found at position 0, and an empty to changes nothing there. Such an entry
      // only expects one more message from a file that an earlier entry has changed.
      const size_t at = text.find(one.from);
      // Stops the test if the shipped file no longer contains the text. Without this, replace
      // would get a position outside the text, and the reason for the failure would be hard to
      // see.
      ASSERT_NE(at, text.npos) << one.from;
      engine::WriteWholeFile(folder.path / one.file,
                             text.replace(at, std::strlen(one.from), one.to));
    }
    // All messages are joined into one text, so a piece of a message is enough to find it, and a
    // failure can show everything that was reported.
    std::string all;
    for (const auto& problem : app::FindAssetProblems(folder.path)) all += problem + "\n";
    for (const Mistake& one : mistakes)
      EXPECT_NE(all.find(one.problem), all.npos) << one.problem << "\nis not in\n" << all;
  }
  engine::Resources::FindFolder("assets");
}

}  // namespace
}  // namespace game
