// Checks whether a folder of assets can be played. The program does this when started with
// --assets, so that a mistake in somebody's own level, bike or list shows at once. The assets that
// ship are checked by tests.
#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace app {

/// Finds values out of range, unknown names and values of the wrong type. Returns a line for each,
/// with file and field.
std::vector<std::string> FindAssetProblems(const std::filesystem::path& assets);

/// Throws an error that lists the problems, if there are any.
void RefuseBrokenAssets(const std::filesystem::path& assets);

}  // namespace app
