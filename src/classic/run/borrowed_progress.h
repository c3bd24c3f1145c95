// Lends the main game's progress to the classic game. A run may change it in memory, but the
// changes are not saved. Only the settings for sound, music and vibration are saved, because both
// games share them.
#pragma once
#include "save/save_load_service.h"

namespace classic {

class BorrowedProgress final : public game::ISaveLoadService {
 public:
  explicit BorrowedProgress(game::SaveLoadService& live) : _live(live) {}

  void SaveProgress() override { _live.SaveSettings(); }
  std::unique_ptr<game::PlayerData> LoadProgress() override { return _live.LoadProgress(); }
  void ResetProgress() override {}

 private:
  game::SaveLoadService& _live;
};

}  // namespace classic
