// Checks the includes of all files. The tables in src/README.md and src/classic/README.md tell
// which folder may include which.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>

namespace {

/// Returns the folders in the table of this README, each with its row.
std::map<std::string, int> Rows(const char* page) {
  std::map<std::string, int> rows;
  std::ifstream text(page);
  const std::regex row(R"(^\| `(\w+)/` \|.*)");
  std::smatch found;
  for (std::string line; std::getline(text, line);)
    if (std::regex_match(line, found, row)) rows.emplace(found[1], rows.size());
  return rows;
}

/// Checks that no folder includes a folder that stands below it in the table of the README `page`.
/// `path` is empty to check src/, or names a subfolder such as "classic/".
void CheckOrder(const std::string& path, const char* page) {
  const std::filesystem::path root = "src/" + path;
  const auto rows = Rows(page);
  const std::regex include("^\\s*#\\s*include \"" + path + "(\\w+)/.*");
  std::smatch found;
  for (const auto& file : std::filesystem::recursive_directory_iterator(root)) {
    const auto inside = file.path().lexically_relative(root);
    const std::string folder = inside.begin()->string();
    if (!file.is_regular_file() || !inside.has_parent_path()) continue;
    ASSERT_TRUE(rows.contains(folder)) << page << " lacks the folder " << folder;
    std::ifstream code(file.path());
    int number = 0;
    for (std::string line; ++number, std::getline(code, line);)
      if (std::regex_match(line, found, include))
        EXPECT_TRUE(rows.contains(found[1]) && rows.at(found[1]) <= rows.at(folder))
            << file.path().string() << ":" << number << " knows a later one: " << line;
  }
}

TEST(Rooms, each_includes_only_rooms_listed_before_it) {
  CheckOrder("", "src/README.md");
}

TEST(Rooms, the_folders_of_the_classic_game_keep_their_order_too) {
  CheckOrder("classic/", "src/classic/README.md");
}

}  // namespace
