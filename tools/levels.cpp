// Prints or renumbers the levels of the classic game. LIST is a file in assets/StaticData/Classic,
// without its ending: Campaign, Cyber, Heists and so on.
//
//   build/tool_levels LIST
//       Prints the levels. Those of Cyber are grouped by map, those of Heists by heist.
//   build/tool_levels LIST SetPoliceLevelsID
//       Changes the file: the levels get the IDs -1000, -1001 and so on.
//   build/tool_levels LIST ConvertToExplicitType
//       Changes the file: levels with a negative ID become bonus levels with a positive ID.
//   build/tool_levels Documents
//       Prints the levels of the main game as a file for --remote-values.
#include <fmt/format.h>

#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>

#include "classic/levels/cyber_manager.h"
#include "classic/levels/level_book.h"
#include "data/campaign_lists.h"
#include "data/static_data.h"
#include "data/static_data_service.h"
#include "data/string_compressor.h"
#include "engine/content/content_error.h"
#include "engine/content/resources.h"

namespace {

using classic::LevelRow, classic::LevelRows;

const std::string Folder = CORVANTA_SOURCE_DIR "/assets/StaticData/Classic/";

/// Returns the level as a line for its file, without fields that have their default values.
std::string Line(const LevelRow& level) {
  std::string line = fmt::format("{{\"Type\": \"{}\"", engine::NameOf(level.Type));
  const LevelRow fresh;
  const auto add = [&](const char* name, auto field) {
    if (level.*field != fresh.*field) line += fmt::format(", \"{}\": {}", name, level.*field);
  };
  add("ID", &LevelRow::ID);
  add("Like", &LevelRow::Like);
  add("LevelLength", &LevelRow::LevelLength);
  add("TimeOnStart", &LevelRow::TimeOnStart);
  add("GatesCount", &LevelRow::GatesCount);
  add("GateTimeBonus", &LevelRow::GateTimeBonus);
  add("PoliceCount", &LevelRow::PoliceCount);
  add("HasBoss", &LevelRow::HasBoss);
  add("Gems", &LevelRow::Gems);
  add("Reward", &LevelRow::Reward);
  std::string rewards;
  for (const auto& reward : level.WinRewards)
    rewards += fmt::format("{}{{\"Kind\": \"{}\", \"Value\": {}}}", rewards.empty() ? "" : ", ",
                           engine::NameOf(reward.Kind), reward.Value);
  if (!rewards.empty()) line += fmt::format(", \"WinRewards\": [{}]", rewards);
  return line + "}";
}

std::string Text(const LevelRows& list) {
  std::vector<std::string> zones, levels;
  for (const auto& zone : list.Zones)
    zones.push_back(fmt::format("{{\"Name\": \"{}\", \"Levels\": {}}}", zone.Name, zone.Levels));
  for (const LevelRow& level : list.Levels) levels.push_back(Line(level));
  std::string text = "{\n";
  if (!zones.empty())
    text += fmt::format("  \"Zones\": [\n    {}\n  ],\n", fmt::join(zones, ",\n    "));
  return text + fmt::format("  \"Levels\": [\n    {}\n  ]\n}}\n", fmt::join(levels, ",\n    "));
}

/// Saves the list. If Line() does not know all fields of a level, throws an error, so that no field
/// gets lost.
void Write(const std::string& path, const LevelRows& list) {
  const std::string text = Text(list);
  if (engine::ToJson(engine::FromJson<LevelRows>(text, path)) != engine::ToJson(list))
    throw engine::ContentError(path +
                               " has fields that would be lost: see Line in tools/levels.cpp");
  std::ofstream(path) << text;
}

void Print(const std::vector<LevelRow>& levels) {
  fmt::print("  #     id  type      like  length  police  gems  reward\n");
  for (size_t i = 0; i < levels.size(); ++i) {
    const LevelRow& level = levels[i];
    fmt::print("{:3}  {:5}  {:<8}  {:4}  {:6}  {:>6}  {:4}  {:6}\n", i + 1, level.ID,
               engine::NameOf(level.Type), level.Like, level.LevelLength,
               std::to_string(level.PoliceCount) + (level.HasBoss ? "+1" : ""), level.Gems,
               level.Reward);
  }
}

/// Adds the lengths and rewards of the campaign's levels, which are in other files.
void FillIn(LevelRows& campaign) {
  engine::Resources resources(CORVANTA_SOURCE_DIR "/assets");
  const auto* lengths = resources.Load<game::legacy::LevelLengths>("LevelLengths");
  const auto* rewards = resources.Load<game::legacy::BonusRewards>("BonusRewards");
  if (lengths && rewards) classic::FillIn(campaign.Levels, lengths->Lenghts, rewards->Rewards);
}

/// Prints the levels of a file that lists them by map or by heist. Returns false for other files.
bool PrintParts(const std::string& text, const std::string& path) {
  for (const auto& map : engine::FromJson<classic::CyberMaps>(text, path).Maps) {
    fmt::print("{}\n", map.Name);
    Print(map.Levels);
  }
  int number = 0;
  for (const auto& heist : engine::FromJson<classic::HeistLevelChain>(text, path).Heists) {
    fmt::print("Heist {}\n", ++number);
    Print(heist.Stages);
  }
  return text.find("\"Maps\"") != text.npos || number > 0;
}

void PrintDocuments() {
  constexpr int Parts = 4;
  engine::Resources resources(CORVANTA_SOURCE_DIR "/assets");
  const game::StaticDataService data(resources);
  game::LevelConfigs parts[Parts];
  const int count = data.LevelDescriptorsCount();
  for (int level = 0; level < count; ++level)
    parts[level * Parts / count].Levels.push_back(data.ForLevel(level).ExportData());
  nlohmann::ordered_json values;
  for (int part = 0; part < Parts; ++part)
    values[fmt::format("json_parameters_level_configs_part{}", part + 1)] =
        game::StringCompressor::CompressString(engine::ToJson(parts[part]));
  std::cout << values.dump(2) << "\n";
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 2) {
    std::cerr << "tool_levels LIST [SetPoliceLevelsID | ConvertToExplicitType]\n"
                 "tool_levels Documents\n";
    return 1;
  }
  if (std::string_view(arguments[1]) == "Documents") {
    PrintDocuments();
    return 0;
  }
  const std::string path = Folder + arguments[1] + ".json", command = count > 2 ? arguments[2] : "";
  try {
    std::ifstream file(path);
    if (!file) throw engine::ContentError("there is no " + path);
    const std::string text{std::istreambuf_iterator<char>(file), {}};
    if (command.empty() && PrintParts(text, path)) return 0;
    auto list = engine::FromJson<LevelRows>(text, path);
    if (list.Levels.empty())
      throw engine::ContentError(path + " is not a list of levels that can be numbered");
    if (command == "SetPoliceLevelsID")
      list.SetPoliceLevelsID();
    else if (command == "ConvertToExplicitType")
      list.ConvertToExplicitType();
    else if (!command.empty())
      throw engine::ContentError("there is no command " + command);
    if (!command.empty()) Write(path, list);
    if (!list.Zones.empty()) FillIn(list);
    Print(list.Levels);
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
}
