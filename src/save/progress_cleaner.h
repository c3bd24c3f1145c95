// Deletes all progress. Used by testers and by the reset button. Also stops saving, because the
// running game still has the old progress in memory. Restart the game afterwards.
#pragma once

namespace engine {
class SettingsStore;
}

namespace game {

class ISaveLoadService;

namespace legacy {
class DataProvider;
}

class ProgressCleaner {
 public:
  ProgressCleaner(engine::SettingsStore& settings, ISaveLoadService& progress,
                  legacy::DataProvider& olderFiles)
      : _settings(settings), _progress(progress), _olderFiles(olderFiles) {}

  void Clean();

 private:
  engine::SettingsStore& _settings;
  ISaveLoadService& _progress;
  legacy::DataProvider& _olderFiles;
};

}  // namespace game
