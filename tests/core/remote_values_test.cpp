/*
 * Sends changed values through the remote import and checks what the game's tables hold
 * afterwards. A test fills a JSON object, which goes as text through RemoteConfig::Read and
 * ImportRemoteValues into the tables, and then compares the tables and the logged errors with what
 * it expects. A refused value has to be named in the log and leave the old one in place, while
 * valid values beside it still take effect. The last test needs no tables: it covers the
 * compressed text in which level documents are packed.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "data/static_data_check.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "data/string_compressor.h"
#include "engine/content/json.h"
#include "engine/content/resources.h"
#include "engine/log.h"
#include "start/remote_config.h"
#include "start/remote_import.h"

namespace game {
namespace {

using Json = nlohmann::ordered_json;

// GoogleTest builds a new Remote for each test, so changed tables do not reach the next test. The
// order of the members matters: service is built from resources, and data refers to the tables
// inside service.
struct Remote : testing::Test {
  engine::Resources resources{"assets"};
  StaticDataService service{resources};
  StaticDataTables& data = service.Tables();
  Json values = Json::object();

  // Gives levels the form of one remote document: a LevelConfigs object as JSON, compressed into
  // text. The levels are not checked here, so tests can pack broken or repeated ones.
  static std::string Packed(const std::vector<LevelData>& levels) {
    LevelConfigs configs;
    configs.Levels = levels;
    return StringCompressor::CompressString(engine::ToJson(configs));
  }
  /// Puts the shipped levels into four remote documents, with changed rewards.
  void PackLevels() {
    // Index 0 is sent as part 1, so level 6, with 6 % 4 = 2, travels in part 3. Tests that replace
    // a single part rely on this split to know which levels are then missing.
    std::vector<LevelData> parts[4];
    for (const auto* level : data.levels.All()) {
      auto& part = parts[level->ID % 4];
      part.push_back(level->ExportData());
      // The reward shows where a level came from: level 6 pays 1006 only if its remote row was
      // used.
      part.back().Reward = 1000 + level->ID;
    }
    for (int i = 0; i < 4; ++i)
      values["json_parameters_level_configs_part" + std::to_string(i + 1)] = Packed(parts[i]);
  }
  // Turns values into text first, so parsing is tested too. It leaves values unchanged: a test can
  // alter one key and import again, and the earlier keys are then sent once more.
  std::string Import() {
    // The capture starts before Read, so the result holds the errors from reading as well as those
    // from importing.
    engine::log::Capture log;
    RemoteConfig config;
    config.Read(values.dump(), "remote.json");
    ImportRemoteValues(data, resources, config);
    return log.Errors();
  }
};

TEST_F(Remote, every_value_and_document_changes_what_the_game_reads) {
  // Sets every value that can be changed remotely.
  for (const auto& key : RemoteConfig().Keys()) values[key] = nullptr;
  // This has to be a copy, because Import writes into data.balance and the test needs the old
  // values afterwards.
  BalanceStaticData shipped = *data.balance;
  engine::ForEachField(shipped, [&](const std::string& path, engine::FieldRef field) {
    std::string key;
    // Builds the remote key from the field's path: Gameplay.FastReviveCount becomes
    // gameplay_fast_revive_count. A dot gives an underscore, and a capital gives one only if it is
    // neither the first letter nor right behind a dot. Capitals in a row are split one by one, so
    // CDN becomes c_d_n.
    for (size_t i = 0; i < path.size(); ++i) {
      if (std::isupper(path[i]) && i > 0 && path[i - 1] != '.') key += '_';
      key += path[i] == '.' ? '_' : static_cast<char>(std::tolower(path[i]));
    }
    using Kind = engine::FieldType::Kind;
    // Vectors and lists have other keys. Their values are set below.
    if (!values.contains(key)) {
      EXPECT_TRUE(field.type->kind == Kind::Vector2 || field.type->kind == Kind::List)
          << path << " cannot be set remotely";
      return;
    }
    // The new value has to differ from the old one, because a field that keeps its value counts as
    // a failure further down.
    const engine::Json old = field.Write();
    if (field.type->kind == Kind::Bool)
      values[key] = old.AsBool() ? 0 : 2;
    else if (field.type->names)
      values[key] = old.AsWhole() == 1 ? 0 : 1;
    else if (old.IsNumber())
      values[key] = old.AsNumber() + 1;
    else if (key == "addressable_c_d_n_root_path")
      values[key] = "https://elsewhere.example/";
    else
      values[key] = "text";
  });
  // The loop gave these keys 0 or 1, but a garment has to fit its place. Choice 1, for example, is
  // a top and would be refused as legs, so real legs and boots are set after the loop.
  values["defaults_startup_legs"] = static_cast<int>(ClothTypeID::RivalLegsBlackJeans);
  values["defaults_startup_boots"] = static_cast<int>(ClothTypeID::RivalBotsBlackLongBoots);
  // One Vector2 field takes two keys, one for each coordinate. They are checked together as Range
  // below.
  values["gameplay_skill_rangex"] = 0.1;
  values["gameplay_skill_rangey"] = 0.5;
  // The list has an entry for each AttackTypeId from 0 to 4, because the data check reports a list
  // that lacks one.
  values["gameplay_fighting_side_kick_reactions"] =
      R"({"Vle":[{"AttackTypeId":0,"SideForce":7},{"AttackTypeId":1},{"AttackTypeId":2},)"
      R"({"AttackTypeId":3},{"AttackTypeId":4}]})";
  values["json_parameters_moto_progression"] =
      R"({"_motoProgressPresets":[{"_motoTypeId":33,"_levelID":9}]})";
  values["json_parameters_pack_progression"] =
      R"({"_itemPackProgressPresets":[{"_packTypeId":98,"_levelID":5}]})";
  // Starting from a copy of the current prices keeps the document complete, so only one number
  // differs. Second belongs to the club's second bike, which is Motos[1] in the check below.
  ClubMotoPricesStaticData prices = *data.clubMotoPrices;
  prices.Configs[0].Second = 777;
  values["json_parameters_club_moto_prices"] = engine::ToJson(prices);
  values["json_parameters_moto_config"] =
      R"({"Motos":[{"MotoTypeId":29,"MaxSpeed":99,"IsVisibleInGarage":true,)"
      R"("BaseCharacteristics":{"Speed":9,"Handle":9,"Nitro":9}}]})";
  PackLevels();
  for (const auto& [key, value] : values.items())
    EXPECT_FALSE(value.is_null()) << key << " belongs to no field";

  const size_t given = data.motoProgress->MotoProgressPresets.size();
  // The new list leaves out bikes that players only get by winning levels. The game must refuse
  // this list, because players could not get these bikes anymore.
  EXPECT_NE(
      Import().find("The remote document MotoProgression breaks a rule: Items/Car/CafeTuning4: "
                    "no club and no level gives this bike"),
      std::string::npos);
  EXPECT_EQ(data.motoProgress->MotoProgressPresets.size(), given);
  // Fields under JsonParameters are skipped here. The remote documents are checked by their effect
  // on the tables instead.
  engine::ForEachField(*data.balance, [&](const std::string& path, engine::FieldRef field) {
    if (!path.starts_with("JsonParameters") &&
        field.Write() == engine::FindField(shipped, path).Write())
      ADD_FAILURE() << path << " was not changed";
  });
  EXPECT_EQ(data.balance->Gameplay.Skill.Range, (engine::Vector2{0.1f, 0.5f}));
  EXPECT_EQ(data.balance->Gameplay.Fighting.SideKick.Reactions.Vle[0].SideForce, 7);
  EXPECT_EQ(service.ForLevel(6).Reward, 1006);
  EXPECT_EQ(service.ForCar(MotoTypeId::Cafe).MaxSpeed, 99);
  EXPECT_EQ(data.itemPackProgress->ItemPackProgressPresets[0].Level, 5);
  const MotoTypeId sold = service.AllClubs()[0].Motos[1];
  EXPECT_EQ(service.ForCar(sold).Prices.at(0).Amount, 777);
}

TEST_F(Remote, a_damaged_or_doubled_value_is_logged_by_name_and_the_others_are_used) {
  // PackLevels has to run first, since the lines below replace its parts 1 and 3. Parts 2 and 4
  // stay valid.
  PackLevels();
  // Level 5 is in part 2 as well, because 5 % 4 = 1. It is therefore repeated both inside part 1
  // and across two parts.
  auto twice = service.ForLevel(5).ExportData();
  twice.Reward = 1;
  auto endless = service.ForLevel(8).ExportData();
  const float shippedLength = endless.LevelLength;
  endless.LevelLength = 0;
  auto unknown = twice;
  unknown.Id = 900;
  values["json_parameters_level_configs_part1"] =
      Packed({twice, twice, endless, unknown, unknown, unknown});
  values["json_parameters_level_configs_part3"] = "not base64!";
  values["json_parameters_club_moto_prices"] = R"({"Configs":[)";
  // Bikes are judged one by one. Type 29, Cafe, comes without BaseCharacteristics and is refused,
  // while type 1, Cross, is complete and gets its new speed.
  values["json_parameters_moto_config"] =
      R"({"Motos":[{"MotoTypeId":29,"MaxSpeed":99},{"MotoTypeId":1,"MaxSpeed":101,)"
      R"("IsVisibleInGarage":true,"BaseCharacteristics":{"Speed":9,"Handle":9,"Nitro":9}}]})";
  values["gameplay_friction"] = "slippery";
  // A valid value between two bad ones shows that a bad value does not stop the others from being
  // read.
  values["gameplay_fast_revive_count"] = 1000;
  values["defaults_startup_moto"] = 4711;
  const std::string errors = Import();
  // The line about level 2 follows from the unreadable part 3, as 2 % 4 = 2. Each text only has to
  // occur somewhere in the log, so further errors do not disturb the test.
  for (const char* line :
       {"remote.json: gameplay_friction: the value should be a number but is \"slippery\"",
        "remote.json: defaults_startup_moto: this version knows no choice 4711",
        "The remote document ClubMotoPrices cannot be used: ClubMotoPrices: not readable as JSON",
        "The remote document LevelConfigsPart3 cannot be used: '!' does not belong into base64",
        "The remote documents have the level 5 twice; the first one counts",
        "The remote documents have the level 900 twice; the first one counts",
        "data for 2 is null. Total data 36",
        "The remote document LevelConfigs breaks a rule: Levels/Level08.LevelLength",
        "The remote document MotoConfig breaks a rule: Items/Car/Cafe.BaseCharacteristics.Nitro"})
    EXPECT_NE(errors.find(line), std::string::npos) << line << "\nis not in\n" << errors;

  EXPECT_EQ(data.balance->Gameplay.FastReviveCount, 1000);
  EXPECT_EQ(data.balance->Defaults.StartupMoto, MotoTypeId::Cross);
  EXPECT_EQ(service.ForLevel(3).Reward, 1003) << "the valid part 4 still counts";
  EXPECT_EQ(service.ForLevel(8).LevelLength, shippedLength);
  EXPECT_EQ(service.ForCar(MotoTypeId::Cross).MaxSpeed, 101);
  EXPECT_EQ(service.ForCar(MotoTypeId::Cafe).MaxSpeed, 104);
}

/// Each of these values has once caused a real fault: the game did not start, no level could be
/// played, or half a gigabyte of memory was used.
TEST_F(Remote, a_harmful_value_is_refused_by_name) {
  const std::string shipped = engine::ToJson(*data.balance);
  // Opens 100,000 JSON arrays inside each other, far beyond the 64 levels that the expected
  // message allows.
  const std::string nest(100'000, '[');
  // Pairs each key with a bad value and with the piece of the message that has to name the
  // problem.
  const std::pair<const char*, std::pair<Json, const char*>> single[] = {
      {"gameplay_upgrade_step_handling",
       {1'000'000'000, "Balance: Gameplay.UpgradeStep.Handling should be between 0 and 10"}},
      {"gameplay_ragdoll_fly_time",
       {1e9, "Balance: Gameplay.RagdollFlyTime should be between 0 and 30"}},
      {"gameplay_rival_top_speed_per_point",
       {1'000'000, "Balance: Gameplay.Rival.TopSpeedPerPoint should be between 0 and 10"}},
      {"gameplay_skill_min_skill", {5, "does not hold the DefaultSkill"}},
      {"defaults_startup_legs", {1, "RivalTopBlackJacket is worn as Top, not as Legs"}},
      {"gameplay_fighting_side_kick_reactions", {nest, "nested deeper than 64 levels"}},
      {"json_parameters_moto_config", {nest, "nested deeper than 64 levels"}},
  };
  for (const auto& [key, value] : single) values[key] = value.first;
  // Copies a level and spoils one thing in it, so a message can be traced to that change. The
  // local data is a level and hides the fixture's tables.
  const auto level = [&](int id, auto change) {
    LevelData data = service.ForLevel(id).ExportData();
    change(data);
    return data;
  };
  // Levels 3, 4 and 5 share part 1 here. The split by ID % 4 is PackLevels' way to spread them,
  // not a demand of the import.
  values["json_parameters_level_configs_part1"] =
      Packed({level(3, [](auto& level) { level.StartDistance = INT_MIN; }),
              level(4, [](auto& level) { level.LevelTypeId = static_cast<LevelTypeId>(99); }),
              level(5, [](auto& level) { level.Traffic.Options[2].SpaceAfter = 0; })});
  // One row plus 100,000 more make the 100001 that the message names. Such repeated text
  // compresses well, so a small value unpacks into a very long list.
  std::string many = R"({"Levels":[{})";
  for (int i = 0; i < 100'000; ++i) many += ",{}";
  values["json_parameters_level_configs_part2"] = StringCompressor::CompressString(many + "]}");

  const std::string errors = Import();
  for (const auto& [key, value] : single)
    EXPECT_NE(errors.find(value.second), std::string::npos) << key << "\n" << errors;
  for (const char* line :
       {"Level03.StartDistance should be between 0 and 100000 but is -2147483648",
        "Level04.LevelTypeId: there is no choice 99",
        "Level05.NewTrafficSettings._options[2].SpaceAfter should be between 5",
        "LevelConfigsPart2 cannot be used: LevelConfigsPart2: Levels has 100001"})
    EXPECT_NE(errors.find(line), std::string::npos) << line << "\n" << errors;
  // JsonParameters is emptied so that the comparison is about the other fields: none of the
  // refused values may have reached them.
  data.balance->JsonParameters = {};
  EXPECT_EQ(engine::ToJson(*data.balance), shipped);
  for (const auto& problem : FindProblems(data)) ADD_FAILURE() << problem;
}

TEST_F(Remote, without_any_values_the_game_plays_as_shipped) {
  const std::string shipped = engine::ToJson(*data.balance);
  EXPECT_EQ(Import(), "");
  EXPECT_EQ(engine::ToJson(*data.balance), shipped);
}

TEST_F(Remote, a_bike_can_be_removed) {
  // presets and bike refer to objects in the tables and are read again after the last import, so
  // the test counts on Import changing these objects in place.
  auto& presets = data.motoProgress->MotoProgressPresets;
  const MotoTypeId last = presets.back().MotoTypeId;
  MotoProgressStaticData without = *data.motoProgress;
  without.MotoProgressPresets.pop_back();
  const auto& bike = service.ForCar(last);
  values["json_parameters_moto_progression"] = engine::ToJson(without);
  EXPECT_NE(Import(), "") << "the garage would show a bike that nobody can get";
  // Writes the same key each time, so a second call replaces the bike of the first. Doubled braces
  // in the format text stand for single ones.
  const auto hide = [&](MotoTypeId type) {
    values["json_parameters_moto_config"] =
        fmt::format(R"({{"Motos":[{{"MotoTypeId":{},"MaxSpeed":{},"IsVisibleInGarage":false,)"
                    R"("BaseCharacteristics":{{"Speed":9,"Handle":9,"Nitro":9}}}}]}})",
                    static_cast<int>(type), service.ForCar(type).MaxSpeed);
  };
  // A club has Cafe, so hiding it must be refused. The message is searched for, not compared,
  // because the progress document is still in values and causes an error of its own.
  hide(MotoTypeId::Cafe);
  EXPECT_NE(Import().find("Items/Car/Cafe.IsVisibleInGarage should be true: ClubsStaticData"),
            std::string::npos);
  EXPECT_TRUE(service.ForCar(MotoTypeId::Cafe).IsVisibleInGarage);
  // Now both documents agree: no level gives the bike, and the garage does not show it. Only
  // together are they accepted without an error.
  hide(last);
  EXPECT_EQ(Import(), "");
  EXPECT_NE(presets.back().MotoTypeId, last);
  EXPECT_FALSE(bike.IsVisibleInGarage);
}

TEST_F(Remote, a_level_that_cannot_be_ridden_is_refused) {
  PackLevels();
  auto nowhere = service.ForLevel(0).ExportData();
  nowhere.SceneName = "harbour_dawn";
  auto endless = service.ForLevel(4).ExportData();
  // The length is judged against the road of the level, so the message speaks of the road and the
  // old length has to stay.
  endless.LevelLength = 60'000;
  values["json_parameters_level_configs_part1"] = Packed({nowhere, endless});
  const std::string errors = Import();
  for (const char* line :
       {"Level00.SceneName: there is no scene harbour_dawn", "Level04.LevelLength: the road of"})
    EXPECT_NE(errors.find(line), std::string::npos) << line << "\n" << errors;
  EXPECT_NE(service.ForLevel(0).SceneName, "harbour_dawn");
  EXPECT_LT(service.ForLevel(4).LevelLength, 60'000);
}

TEST(CompressedText, is_read_and_written_but_never_takes_too_much_memory) {
  using namespace StringCompressor;
  const std::string long_text(300'000, 'x');
  // The letter é takes two bytes in UTF-8, which matters because the count in front of the packed
  // text is in bytes.
  for (const std::string& text : {std::string(), std::string("abc"), std::string("é"), long_text})
    EXPECT_EQ(DecompressString(CompressString(text)), text);
  EXPECT_TRUE(CompressString("abc").starts_with("AwAAAB+L")) << "count 3, then gzip";
  // This text was compressed by another program. The line break in it must be ignored.
  EXPECT_EQ(DecompressString("AwAAAB+LCAAAAAAA\n AANLTEoGAMJBJDUDAAAA"), "abc");

  // Returns an empty text if nothing is thrown, so damaged text that is accepted by mistake fails
  // the comparison too.
  const auto errorOf = [](std::string text) -> std::string {
    try {
      DecompressString(text);
    } catch (const engine::ContentError& error) {
      return error.what();
    }
    return "";
  };
  EXPECT_EQ(errorOf("AwAAAB+"), "the base64 text is cut off");
  EXPECT_EQ(errorOf("AwA="), "the compressed text is cut off");
  // The stated count alone leads to the refusal, although the content has only 3 bytes. The limit
  // is 4 * 1024 * 1024 = 4194304.
  EXPECT_EQ(errorOf("////fx+LCAAAAAAAAANLTEoGAMJBJDUDAAAA"),
            "it says that it has 2147483647 bytes; more than 4194304 are refused");
  // The content of 3 bytes claims to have 4 here and 2 below: a wrong count is an error in both
  // directions.
  EXPECT_EQ(errorOf("BAAAAB+LCAAAAAAAAANLTEoGAMJBJDUDAAAA"),
            "the text has only 3 bytes but says 4");
  EXPECT_EQ(errorOf("AgAAAB+LCAAAAAAAAANLTEoGAMJBJDUDAAAA"),
            "the text has at least 3 bytes but says 2");
  EXPECT_EQ(errorOf("AwAAAB+LCAAAAAAAAANLTEoGAMJBJDU"), "the base64 text is cut off");
  EXPECT_EQ(errorOf("AwAAAAAAAAAAAAAA"), "the compressed text is damaged");
}

}  // namespace
}  // namespace game
