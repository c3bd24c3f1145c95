// Rules that the lists of levels in assets/StaticData/Classic must keep. Who writes one learns of a
// mistake from the tests, before he rides.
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

/// Each with file and field. Empty if all is well.
std::vector<std::string> FindListProblems(engine::Resources& resources,
                                          game::StaticDataService& staticData);

}  // namespace classic
