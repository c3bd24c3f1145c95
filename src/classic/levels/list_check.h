// Checks the lists of levels in assets/StaticData/Classic/. The tests run these checks, so that
// authors find mistakes before playing.
#pragma once
#include <string>
#include <vector>

namespace engine {
class Resources;
}
namespace game {
class StaticDataService;
}

namespace classic {

/// Returns a description of each problem, with file and field.
std::vector<std::string> FindListProblems(engine::Resources& resources,
                                          game::StaticDataService& staticData);

}  // namespace classic
