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
  // Each ride begins at a random place of the ring road, with a random first car.
  constexpr int Starts[]{0, 3400, 6800};  // possible starts, m along the ring road
  level.StartDistance = Starts[engine::random::Range(0, static_cast<int>(std::size(Starts)))];
  auto& cars = level.NewTrafficSettings.Options;
  std::ranges::rotate(cars, cars.begin() + engine::random::Range(0, static_cast<int>(cars.size())));
  return level;
}

}  // namespace classic
