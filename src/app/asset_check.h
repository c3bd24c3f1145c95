// Checks a folder of assets for mistakes. The program does this when it is started with --assets,
// so that players see at once if their own level, bike or list has a mistake. The tests check the
// game's own assets.
#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace app {

/// Finds values out of range, unknown names and values of the wrong type. Returns a line for each
/// mistake, with its file and field.
std::vector<std::string> FindAssetProblems(const std::filesystem::path& assets);

/// Throws an error that lists all mistakes in the folder. Does nothing if there are none.
void RefuseBrokenAssets(const std::filesystem::path& assets);

}  // namespace app
