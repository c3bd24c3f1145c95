#include "classic/endless/endless_manager.h"

#include <algorithm>

#include "classic/rules/scene_list.h"
#include "engine/math.h"

namespace classic {

Accident EndlessManager::GetLevel() {
  Accident level = _book.Read("Endless").at(0);
  level.Map = Map::Endless;
  level.SceneName = SceneList::NameOf(level.SceneIndex());
  // Its cars come round in their order; each ride begins anywhere in it, so none is like the last.
  auto& cars = level.NewTrafficSettings.Options;
  std::ranges::rotate(cars, cars.begin() + engine::random::Range(0, static_cast<int>(cars.size())));
  return level;
}

}  // namespace classic
