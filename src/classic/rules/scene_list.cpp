#include "classic/rules/scene_list.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/scene/world.h"

namespace classic {

namespace {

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

int SceneList::Active() const {
  const auto found = std::ranges::find(Names, _world.ActiveScene().name);
  return found == std::end(Names) ? -1 : static_cast<int>(found - std::begin(Names));
}

}  // namespace classic
