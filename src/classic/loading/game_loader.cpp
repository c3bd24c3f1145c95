#include "classic/loading/game_loader.h"

#include <utility>

#include "classic/levels/level_manager.h"
#include "classic/loading/level_loader.h"

namespace classic {

/// Sets the mode first, because one manager runs both races and knockouts and needs to know the
/// mode.
void GameLoader::Play(GameType type) {
  if (!Has(type)) return;
  _played.GameType = type;
  if (customProgress) _managers.at(type)->SetProgress(*std::exchange(customProgress, {}));
  _managers.at(type)->Enter();
  Play(type, _managers.at(type)->GetLevel());
}

void GameLoader::Play(GameType type, const Accident& level) {
  if (!Has(type)) return;
  customProgress.reset();  // custom progress only applies to one start of the game
  _played.GameType = type;
  _managers.at(type)->RunLevel(level);
  _loader.Load();
}

}  // namespace classic
