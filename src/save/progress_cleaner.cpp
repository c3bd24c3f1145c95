#include "save/progress_cleaner.h"

#include "save/data_provider.h"
#include "save/i_save_load_service.h"
#include "engine/device/settings_store.h"

namespace core {

void ProgressCleaner::Clean() {
  _isCleaned = true;
  _progress.ResetProgress();
  _olderFiles.StopSaving();
  _settings.DeleteAll();
  _olderFiles.DeleteAll();
}

}  // namespace core
