#include "classic/endless/endless_manager.h"

#include <algorithm>

#include "classic/endless/endless_objects.h"
#include "classic/rules/scene_list.h"
#include "data/firebase_parameters.h"
#include "engine/math.h"

namespace classic {

Accident EndlessManager::GetLevel() {
  Accident level = _book.Read("Endless").at(0);
  level.Map = Map::Endless;
  level.SceneName = SceneList::NameOf(level.SceneIndex());
  level.gemPrice = RulesOfEndlessRoad(_resources).GemCost;
  level.TimeOnStart = static_cast<int>(_parameters.EndlessTimeOnStart);
  // Its road is a ring, and its cars come round in their order; each ride begins anywhere in both,
  // so none is like the last.
  constexpr int Starts[]{0, 3400, 6800};  // m
  level.StartDistance = Starts[engine::random::Range(0, static_cast<int>(std::size(Starts)))];
  auto& cars = level.NewTrafficSettings.Options;
  std::ranges::rotate(cars, cars.begin() + engine::random::Range(0, static_cast<int>(cars.size())));
  return level;
}

}  // namespace classic
