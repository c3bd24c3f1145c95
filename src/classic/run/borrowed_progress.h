// Gives the classic game the live game's progress. A run may change it in memory. Only the switches
// for sound, music and vibration are saved, because both games share them.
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
