/*
 * Turns a scene's number into its name and throws for numbers outside the table.
 */
#include "classic/rules/scene_list.h"

#include <fmt/format.h>

#include <stdexcept>

namespace classic {

namespace {

// The order must match the constants in SceneList: Menu is 1, so its name comes second.
constexpr std::string_view Names[SceneList::Count] = {
    "ClassicSplash", "ClassicMenu",    "desert_sunset", "coast_sunset",
    "city_2077",     "desert_endless", "pier_sunset",
};

}  // namespace

std::string SceneList::NameOf(int index) {
  if (index < 0 || index >= Count)
    throw std::out_of_range(fmt::format("the classic game has no scene {}", index));
  return std::string(Names[index]);
}

}  // namespace classic
