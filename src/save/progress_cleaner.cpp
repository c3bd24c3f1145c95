/*
 * Resets the progress, then stops saving to the older files before those files are deleted.
 */
#include "save/progress_cleaner.h"

#include "engine/device/settings_store.h"
#include "save/data_provider.h"
#include "save/i_save_load_service.h"

namespace game {

void ProgressCleaner::Clean() {
  _progress.ResetProgress();
  _olderFiles.StopSaving();
  _settings.DeleteAll();
  _olderFiles.DeleteAll();
}

}  // namespace game
