// Holds the sources against the table of src/README.md.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>

namespace {

/// Each room with its line in the table.
std::map<std::string, int> Rooms() {
  std::map<std::string, int> rooms;
  std::ifstream page("src/README.md");
  const std::regex row(R"(^\| `(\w+)/` \|.*)");
  std::smatch found;
  for (std::string line; std::getline(page, line);)
    if (std::regex_match(line, found, row)) rooms.emplace(found[1], rooms.size());
  return rooms;
}

TEST(Rooms, each_includes_only_those_that_stand_before_it) {
  const auto rooms = Rooms();
  const std::regex include(R"(^\s*#\s*include "(\w+)/.*)");
  std::smatch found;
  for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
    const auto path = file.path().lexically_relative("src");
    const std::string room = path.begin()->string();
    if (!file.is_regular_file() || !path.has_parent_path()) continue;
    ASSERT_TRUE(rooms.contains(room)) << "src/README.md lacks the room " << room;
    std::ifstream code(file.path());
    int number = 0;
    for (std::string line; ++number, std::getline(code, line);)
      if (std::regex_match(line, found, include))
        EXPECT_TRUE(rooms.contains(found[1]) && rooms.at(found[1]) <= rooms.at(room))
            << path.string() << ":" << number << " knows a later room: " << line;
  }
}

}  // namespace
