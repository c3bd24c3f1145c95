#include "classic/endless/endless_manager.h"

#include "classic/rules/scene_list.h"

namespace classic {

Accident EndlessManager::GetLevel() {
  Accident level = _book.Read("Endless").at(0);
  level.Map = Map::Endless;
  level.SceneName = SceneList::NameOf(level.SceneIndex());
  return level;
}

}  // namespace classic
