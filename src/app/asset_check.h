// Whether a folder of assets can be played. With --assets the start asks, so that whoever writes a
// level, a bike or a list of his own learns of a mistake at once. What ships the tests have
// checked.
#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace app {

/// Values out of their range, names that do not exist, and what is of the wrong kind: each with
/// file and field. Empty if all is well.
std::vector<std::string> FindAssetProblems(const std::filesystem::path& assets);

/// Throws an error that lists them.
void RefuseBrokenAssets(const std::filesystem::path& assets);

}  // namespace app
