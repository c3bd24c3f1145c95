/*
 * Registers the services for the player's progress in the container: SaveLoadService under its
 * interface ISaveLoadService, the other three as themselves.
 */
#include "engine/container/container.h"
#include "save/new_player.h"
#include "save/persistence_progress_service.h"
#include "save/progress_cleaner.h"
#include "save/save_load_service.h"

namespace game {

void InstallSave(engine::Container& services) {
  services.Add<PersistenceProgressService>();
  services.Add<SaveLoadService>().As<ISaveLoadService>();
  services.Add<NewPlayer>();
  services.Add<ProgressCleaner>();
}

}  // namespace game
