// Says what is in a list of levels of the classic game, and renumbers it for its author.
//
//   build/tool_levels Campaign                         assets/StaticData/Classic/Campaign.json
//   build/tool_levels Campaign SetPoliceLevelsID       its levels are those against the police
//   build/tool_levels Campaign ConvertToExplicitType   bonus levels no longer have ids below 0
#include <fmt/format.h>

#include <fstream>
#include <iostream>

#include "classic/levels/level_book.h"
#include "engine/content/content_error.h"

namespace {

using classic::LevelRow, classic::LevelRows;

const std::string Folder = CORVANTA_SOURCE_DIR "/assets/StaticData/Classic/";

/// What differs from a new one: as the shipped lists have it.
std::string Line(const LevelRow& level) {
  std::string line = fmt::format("{{\"Type\": \"{}\"", engine::NameOf(level.Type));
  const auto add = [&](const char* name, auto value) {
    if (value != decltype(value){}) line += fmt::format(", \"{}\": {}", name, value);
  };
  add("ID", level.ID);
  add("Like", level.Like);
  add("LevelLength", level.LevelLength);
  add("TimeOnStart", level.TimeOnStart);
  add("GatesCount", level.GatesCount);
  add("PoliceCount", level.PoliceCount);
  add("HasBoss", level.HasBoss);
  add("Gems", level.Gems);
  add("Reward", level.Reward);
  std::string rewards;
  for (const auto& reward : level.WinRewards)
    rewards += fmt::format("{}{{\"Kind\": \"{}\", \"Value\": {}}}", rewards.empty() ? "" : ", ",
                           engine::NameOf(reward.Kind), reward.Value);
  if (!rewards.empty()) line += fmt::format(", \"WinRewards\": [{}]", rewards);
  return line + "}";
}

void Write(const std::string& path, const LevelRows& list) {
  std::vector<std::string> zones, levels;
  for (const auto& zone : list.Zones)
    zones.push_back(fmt::format("{{\"Name\": \"{}\", \"Levels\": {}}}", zone.Name, zone.Levels));
  for (const LevelRow& level : list.Levels) levels.push_back(Line(level));
  std::ofstream file(path);
  file << "{\n";
  if (!zones.empty())
    file << fmt::format("  \"Zones\": [\n    {}\n  ],\n", fmt::join(zones, ",\n    "));
  file << fmt::format("  \"Levels\": [\n    {}\n  ]\n}}\n", fmt::join(levels, ",\n    "));
}

void Print(const LevelRows& list) {
  fmt::print("  #     id  type      like  length  police  gems  reward\n");
  for (size_t i = 0; i < list.Levels.size(); ++i) {
    const LevelRow& level = list.Levels[i];
    fmt::print("{:3}  {:5}  {:<8}  {:4}  {:6}  {:>6}  {:4}  {:6}\n", i + 1, level.ID,
               engine::NameOf(level.Type), level.Like, level.LevelLength,
               std::to_string(level.PoliceCount) + (level.HasBoss ? "+1" : ""), level.Gems,
               level.Reward);
  }
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 2) {
    std::cerr << "tool_levels LIST [SetPoliceLevelsID | ConvertToExplicitType]\n";
    return 1;
  }
  const std::string path = Folder + arguments[1] + ".json", command = count > 2 ? arguments[2] : "";
  try {
    std::ifstream file(path);
    if (!file) throw engine::ContentError("there is no " + path);
    const std::string text{std::istreambuf_iterator<char>(file), {}};
    auto list = engine::FromJson<LevelRows>(text, path);
    if (list.Levels.empty()) throw engine::ContentError(path + " is no list of levels");
    if (command == "SetPoliceLevelsID")
      list.SetPoliceLevelsID();
    else if (command == "ConvertToExplicitType")
      list.ConvertToExplicitType();
    else if (!command.empty())
      throw engine::ContentError("there is no command " + command);
    if (!command.empty()) Write(path, list);
    Print(list);
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
}
