#include "classic/loading/game_loader.h"

#include <utility>

#include "classic/levels/level_manager.h"
#include "classic/loading/level_loader.h"

namespace classic {

/// Starts the mode's next level. Sets `GameType` before it asks the manager: races and knockouts
/// share one manager, which needs to know the mode.
void GameLoader::Play(GameType type) {
  if (!Has(type)) return;
  _played.GameType = type;
  LevelManager& manager = *_managers[static_cast<size_t>(type)];
  if (customProgress) manager.SetProgress(*std::exchange(customProgress, {}));
  manager.Enter();
  Play(type, manager.GetLevel());
}

void GameLoader::Play(GameType type, const Accident& level) {
  if (!Has(type)) return;
  customProgress.reset();  // the number of wins that a tester has typed counts for one run only
  _played.GameType = type;
  _managers[static_cast<size_t>(type)]->RunLevel(level);
  _loader.Load();
}

}  // namespace classic
